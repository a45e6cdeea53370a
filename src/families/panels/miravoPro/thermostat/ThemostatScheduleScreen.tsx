/*
 * Holds a draft of one plan until the user saves it. The window and the temperature are kept in
 * local state beside their first values, and comparing the two decides what counts as changed.
 * Saving first checks for a day and for overlaps with the thermostat's other plans, then adds the
 * plan or sends only the changed parts. Saving and deleting both go through `TempControlService`,
 * and `awaitOutcome` turns the resulting code into true or false.
 */
import { toJS } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { v4 as uuid } from 'uuid'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { isSame } from '../../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { EffectiveTimeRows } from '../../../../things/scenes/EffectiveTimeRows'
import {
  DEFAULT_SCENE_EFFECT_DATE_TIME,
  SceneEffectiveDateTime,
} from '../../../../things/scenes/SceneEffectiveDateTime'
import { askToDelete } from '../../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { closePage } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { mayOverlap } from '../../shared/mayOverlap'
import { awaitOutcome } from './changes'
import { findOverlapped } from './overlaps'
import { getAutoPlanTimeDesc, readWindow, writeWindow } from './planRules'
import { proposeTarget } from './reading'
import { isPanelF } from './record'
import { scenesOf } from './scenePairs'
import { TargetRow } from './TargetRow'
import { TempControlService } from './TempControlService'
import { getUnit } from './units'

/**
 * Makes a new object for each new plan, with the default values except for the type.
 */
const newWindow = () => new SceneEffectiveDateTime({ ...DEFAULT_SCENE_EFFECT_DATE_TIME, type: 'range' })

/** The page on which a plan of a thermostat is added or edited: its days, its hours and its temperature. */
export default observer(function ThemostatScheduleScreen(props: ScreenProps<'ThemostatScheduleScreen'>) {
  const { navigation, route } = props
  const { detailInfo, plan } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // Chosen once, so a new plan keeps its id when saving is tried again. If the first attempt was
  // stored after all, the filter in `save` leaves it out and the plan doesn't overlap itself.
  const [id] = useState(() => plan?.id ?? uuid())
  const [window] = useState(() => (plan ? readWindow(plan) : newWindow()))
  // A plain copy from the first render. The window itself is edited in place, so it couldn't serve
  // as its own old value.
  const [opened] = useState(() => toJS(window.toJson()))
  const [start] = useState(() => plan?.temperature ?? proposeTarget(detailInfo))
  const [temperature, setTemperature] = useState(start)
  const isWindowChanged = !isSame(toJS(window.toJson()), opened)
  const isTargetChanged = temperature !== start
  const isChanged = isWindowChanged || isTargetChanged

  const save = async () => {
    // Ends without a result, before anything is sent.
    if (!window.weeks.length) return toast('SCENE_NO_DAY')
    // Read at the time of saving, so plans that arrived while the page was open count too.
    const plans = TempControlService.getAutoPlanById(detailInfo.id, scenesOf(thing).list ?? [])
    const others = plans.filter((one) => one.id !== id)
    // A new plan is checked even with untouched hours. For an existing one, a change of
    // temperature alone can't cause a new overlap, so the user isn't asked again.
    const other = isWindowChanged || !plan ? findOverlapped(window, others) : undefined
    if (other && !(await mayOverlap(getAutoPlanTimeDesc(other).timeDec, readWindow(other).weeks))) return false
    // Only what has changed goes in: from 20 to 21 degrees with the same hours gives just `id` and
    // `temperature: 21`.
    const edits = { id, ...(isWindowChanged && writeWindow(window)), ...(isTargetChanged && { temperature }) }
    return awaitOutcome(
      plan
        ? TempControlService.editAutoPlan(detailInfo.id, edits, thing)
        : TempControlService.addAutoPlan(detailInfo.id, { ...writeWindow(window), id, temperature }, thing),
    )
  }
  const remove = async () => {
    const isSure = await askToDelete({ title: I18n.t('SURE_DELETE') })
    // The page stays open if the user declines or the deletion fails. It also closes when the
    // panel has stored the change but the scenes are still to follow.
    if (isSure && (await awaitOutcome(TempControlService.deleteAutoPlan(detailInfo.id, id, thing))))
      closePage(navigation)
  }
  // `canSave` is set for a new plan, whose proposed values may be fine as they are, while an
  // existing plan has to rely on `isChanged`.
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SCHEDULE_AUTO_PLAN')}
      draft={{ isChanged, canSave: !plan, save }}
      bottom={plan && <DangerButton name={I18n.t('delete')} onPress={() => void remove()} />}
    >
      <EffectiveTimeRows window={window} crossDay />
      <Group>
        <TargetRow unit={getUnit(isPanelF(thing))} celsius={temperature} onChange={setTemperature} />
      </Group>
    </Page>
  )
})
