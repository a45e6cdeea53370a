/*
 * Builds the pages that show and edit a device's limits, each from a plan that names the limits
 * and their ranges. The screen reads the limits into a draft through limitsOf, groups them by
 * quantity and opens the input page for a value. What that page hands back goes into the draft,
 * and is sent only on saving. Until there is a range for each limit of the plan, no limits are
 * shown and a dialog leads back out.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey, writeNumber } from '../../../core/texts/I18n'
import { writeLength, writeReading } from '../../../core/util/words'
import { useDraft } from '../../../things/changes/Draft'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group, PageNote } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import {
  findCrossed,
  fromHundredths,
  isMax,
  type LimitKey,
  type LimitPlan,
  type Limits,
  limitsOf,
  type Quantity,
  quantityOf,
  units,
} from './limits'
import type { LimitInput } from './OverloadProtectInputScreen'

interface LimitPage extends LimitPlan {
  title: TextKey
  /** What happens when a limit is passed. */
  note?: TextKey
  /** Explains the page in a dialog each time it opens. */
  isExplained?: boolean
  input: 'OverloadProtectInputScreen' | 'ZfeM8OverloadInputScreen'
  /** Channels that get the same limits, such as both of a motor. */
  outlets?: readonly number[]
  getNote?(thing: Thing, quantity: Quantity): TextKey | undefined
}
interface Props {
  navigation: ScreenNavigation
  route: { params: { thing: Thing; outlet?: number } }
}

const quantities = [
  ['AP', 'PROTECTION_SETTINGS_POWER'],
  ['V', 'PROTECTION_SETTINGS_VOLTAGE'],
  ['C', 'PROTECTION_SETTINGS_CURRENT'],
] as const satisfies readonly (readonly [Quantity, TextKey])[]
const names = {
  maxAP: 'PROTECTION_SETTINGS_MAX_POWER',
  minAP: 'PROTECTION_SETTINGS_MIN_POWER',
  maxV: 'PROTECTION_SETTINGS_MAX_VOLTAGE',
  minV: 'PROTECTION_SETTINGS_MIN_VOLTAGE',
  maxC: 'PROTECTION_SETTINGS_MAX_CURRENT',
  minC: 'PROTECTION_SETTINGS_MIN_CURRENT',
} as const satisfies Record<LimitKey, TextKey>
/**
 * Looked up only for limits in plan.always. Both texts hold a %num that renderLimit replaces.
 */
const explained: Partial<Record<LimitKey, TextKey>> = { maxAP: 'POWER_MAX_DESC', maxC: 'CURRENT_MAX_DESC' }
/** In hundredths of a second. */
const delayRange = { min: 0, max: 3600 * 100 }

/** Opens a dialog over the page: it explains the limits, or says why there are none and closes the page. */
function useIntroduction(isKnown: boolean, isExplained: boolean | undefined, navigation: ScreenNavigation): void {
  useEffect(() => {
    const confirmText = I18n.t('DIALOG_CONFIRM')
    const goBack = () => closePage(navigation)
    const dialog = !isKnown
      ? DialogUtil.createNormalDialog({
          desc: I18n.t('PROTECTION_SETTINGS_OPEN_TIP'),
          confirmText,
          confirmCallBack: goBack,
        })
      : isExplained &&
        DialogUtil.createNormalDialog({
          title: I18n.t('PROTECTION_SETTINGS_DIALOG_TITLE'),
          desc: I18n.t('PROTECTION_SETTINGS_DIALOG_DESC'),
          confirmText,
        })
    // When isKnown changes, this closes the old dialog before the effect runs again. There is none
    // if the ranges are known and the plan isn't explained.
    return () => void (dialog && dialog.close())
  }, [isKnown]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each opening, and when the ranges come or go
}

/** Creates a page for the limits at which a device switches off. */
export const limitPage = (plan: LimitPage) =>
  observer(function LimitScreen({ navigation, route }: Props) {
    const thing = useCurrentThing(route.params.thing, navigation)
    const { outlet } = route.params
    // A given outlet wins over the plan's outlets, and channel 0 is the fallback. With [0, 1] the
    // values shown are those of channel 0, while isStored also asks whether channel 1 has the
    // same.
    const draft = useDraft(() => limitsOf(thing, plan, outlet === undefined ? (plan.outlets ?? [0]) : [outlet]))
    // One missing range hides all limits, which is what lets renderLimit take its limit and its
    // range as present.
    const isKnown = plan.keys.every((key) => plan.getRange(thing, key))
    const limits = isKnown ? draft.value : undefined
    useIntroduction(isKnown, plan.isExplained, navigation)
    const save = () => {
      // Saving also stores values that were only proposed, so they stop counting as proposals. The
      // flag itself isn't sent, since limitsOf takes it out of the params.
      draft.edit({ isStored: true })
      return draft.save()
    }
    const { isChanged } = draft
    // Proposed limits can be saved without an edit, because the device doesn't have them yet.
    const saving = { isChanged, canSave: limits?.isStored === false, save }

    const openInput = (input: LimitInput) => navigation.push(plan.input, input)
    const renderLimit = (shown: Limits, key: LimitKey) => {
      const { en, val } = shown[key]!
      const unit = units[quantityOf(key)]
      const inputRange = plan.getRange(thing, key)!
      const name = I18n.t(names[key])
      // A new val keeps en and a toggle keeps val, so a limit that is switched off and on again in
      // the draft has its old value.
      const editLimit = (change: object) => draft.edit({ [key]: { ...draft.value![key]!, ...change } })
      const changeValue = () =>
        openInput({
          name,
          unit,
          value: val,
          inputRange,
          // Equal values count as crossed: with maxAP on at 5000, a minAP of 5000 is refused and
          // 4999 passes. The limit is tested with en 1, because one that is off never crosses.
          findFault: (next) =>
            findCrossed({ ...draft.value!, [key]: { en: 1, val: next } }) === quantityOf(key)
              ? 'LIMITS_CROSSED'
              : undefined,
          callBack: (next) => editLimit({ val: next }),
        })
      const value = writeReading(fromHundredths(val), unit)
      // A limit without a switch takes a single row. Its description may name the highest value
      // allowed: a max of 400000 hundredths stands for 4000 there.
      if (plan.always?.includes(key)) {
        const note = explained[key]
        const most = writeNumber(fromHundredths(inputRange.max))
        const description = note && I18n.t(note).replaceAll('%num', most)
        return [<Row key={key} name={name} description={description} value={value} onPress={changeValue} />]
      }
      const above = I18n.t(isMax(key) ? 'LIMIT_ABOVE' : 'LIMIT_BELOW')
      return [
        <Row key={key} name={name} on={en} onToggle={(isOn) => editLimit({ en: Number(isOn) })} />,
        ...(en ? [<Row key={`${key} value`} name={above} value={value} onPress={changeValue} />] : []),
      ]
    }
    // The input page works in hundredths, so 30 seconds go in as 3000. If the user types 12.4,
    // 1240 comes back and the draft gets 12, since the delay is kept in whole seconds.
    const askDelay = (delayTime: number) =>
      openInput({
        name: I18n.t('LIMIT_DELAY'),
        unit: I18n.t('INCHING_SETTING_SECOND'),
        value: delayTime * 100,
        inputRange: delayRange,
        callBack: (next) => draft.edit({ delayTime: Math.round(next / 100) }),
      })
    return (
      <Page navigation={navigation} title={I18n.t(plan.title)} draft={saving}>
        {limits && plan.note && <PageNote>{I18n.t(plan.note)}</PageNote>}
        {limits &&
          quantities.map(([quantity, title]) => {
            const note = plan.getNote?.(thing, quantity)
            return (
              <Group key={quantity} title={I18n.t(title)} note={note && I18n.t(note)}>
                {plan.keys.filter((key) => quantityOf(key) === quantity).flatMap((key) => renderLimit(limits, key))}
              </Group>
            )
          })}
        {limits?.delayTime !== undefined && (
          <Group note={I18n.t('LIMIT_DELAY_NOTE')}>
            <Row
              name={I18n.t('LIMIT_DELAY')}
              value={writeLength(limits.delayTime)}
              onPress={() => askDelay(limits.delayTime!)}
            />
          </Group>
        )}
      </Page>
    )
  })
