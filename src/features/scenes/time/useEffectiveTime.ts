import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DEFAULT_SCENE_EFFECT_DATE_TIME, SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { toast } from '../../../ui/toasts/ToastUtil'

type Props = Pick<ScreenProps, 'navigation'> & {
  route: { params: ScreenProps<'SceneEffectiveDateTimeScreen'>['route']['params'] }
}
/** The texts for the reasons why an active time can't be saved. */
type Refusal = { [C in ReturnType<SceneEffectiveDateTime['verify']>]?: TextKey }

const { WEEK_CAN_NOT_BE_NULL } = SceneEffectiveDateTime.VERIFY_CODE
const noDays: Refusal = { [WEEK_CAN_NOT_BE_NULL]: 'SCENE_EFFECTIVE_TIME_NO_WEEKS' }

/** Moves the end of "all day" by an hour if it equals the start: some devices would ignore such an active time. */
export function pullApart(window: SceneEffectiveDateTime): SceneEffectiveDateTime {
  const { startHour, startMin } = window.startTime
  const { endHour, endMin } = window.stopTime
  if (window.type !== 'any' || startHour !== endHour || startMin !== endMin) return window
  const copy = new SceneEffectiveDateTime(window)
  copy.stopTime = { endHour: (endHour + 1) % 24, endMin }
  return copy
}

/** Holds the copy of an active time that a page edits. On "Save" the caller gets it and closes the page. */
export function useEffectiveTime({ navigation, route }: Props, refusals: Refusal = {}) {
  const { effectiveDateTime, onSubmitEffectiveTime, onPressDelete, tid, autoClt, thing, centerText } = route.params
  const [window] = useState(() => new SceneEffectiveDateTime(effectiveDateTime ?? DEFAULT_SCENE_EFFECT_DATE_TIME))
  /** The choice as a text, to find out whether it has changed. Hours that its type doesn't use are left out. */
  const describe = () => {
    const { type, weeks, startTime, stopTime, sunRange } = window
    const hours = { any: [], range: [startTime, stopTime], day: sunRange, night: sunRange }[type]
    return JSON.stringify([type, weeks, hours])
  }
  const [before] = useState(describe)
  const getResult = (chosen = window) => ({ effectiveDateTime: chosen, navigation, ...(tid && { tid }) })
  const save = () => {
    const refusal = { ...noDays, ...refusals }[window.verify()]
    if (refusal) toast(refusal)
    else onSubmitEffectiveTime(getResult(autoClt ? pullApart(window) : window))
  }
  const isChanged = describe() !== before
  const draft = { isChanged, canSave: !effectiveDateTime, save }

  const askDelete = async () => {
    if (await askToDelete({ title: I18n.t('SURE_DELETE') })) onPressDelete?.(getResult())
  }
  return {
    window,
    page: { navigation, title: centerText ?? I18n.t('SCENE_TIME'), draft },
    crossDay: Boolean(thing && DeviceFunctionCreator.isSupportEffTimeCrossDay(thing)),
    askDelete: onPressDelete && askDelete,
  }
}
