/*
 * Turns the door's reported `ctrlSet` into a plan with a span for hours and one for daylight, and
 * lets the user edit a draft of it. `planOf` joins reading, writing and checking, so a change made
 * without the page is checked in the same way. On the screen, the toggles and number fields both
 * pass through `editPart` into the draft, which `PlanPage` receives. The fields of a span are
 * shown only while it is enabled; the daylight of this moment is only displayed and never enters
 * the plan.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toNumber, toRecord } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import { useDraft } from '../../../things/changes/Draft'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { PlanPage, refusePlan } from '../../../things/timers/PlanPage'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { DoorNumberInput } from './DoorNumberInput'
import { useZoneText } from './useZoneText'

/** `open` and `close` are hours, or levels of daylight from 1 (dark) to 9. */
interface Span {
  /**
   * 0 or 1 rather than a boolean, as the device stores it.
   */
  enable: number
  open: number
  close: number
}
/** When the door opens and closes by itself: at which hours, and at which levels of daylight. */
interface Plan {
  time: Span
  light: Span
}
/**
 * Stands in field by field for what the device hasn't reported. Both spans are off, and both would
 * pass `findConflict` once enabled.
 */
const defaultPlan: Plan = { time: { enable: 0, open: 7, close: 21 }, light: { enable: 0, open: 5, close: 2 } }

/**
 * Spreads the raw span first, so fields unknown to this page survive a save, then puts numbers in
 * the three known ones. A span with only `open: 8` keeps the 8 and takes the other two from
 * `fallback`.
 */
function readSpan(raw: unknown, fallback: Span): Span {
  const span = toRecord(raw)
  const readField = (key: keyof Span) => toNumber(span[key], fallback[key])
  return { ...span, enable: readField('enable'), open: readField('open'), close: readField('close') }
}
/** The warning for limits with which the door would open and close without end; undefined for others. */
function findConflict({ time, light }: Plan): TextKey | undefined {
  // A span that is off may hold equal hours. An opening after the closing is fine too: 21 and 7
  // simply span midnight.
  if (time.enable && time.open === time.close) return 'DOOR_SAME_HOUR'
  // Equal levels are refused as well: 5 and 2 pass, 2 and 7 don't, nor do 4 and 4.
  return light.enable && light.open <= light.close ? 'DOOR_LIGHT_CROSSED' : undefined
}
/** The device's settings for when the door opens and closes by itself. */
export const planOf = (thing: Thing) =>
  paramsOf(
    thing,
    ['ctrlSet'],
    ({ protocol }): Plan => {
      const raw = toRecord(protocol.getReported('ctrlSet'))
      // The whole record is written back, so the other fields of `raw` have to be carried along.
      return { ...raw, time: readSpan(raw['time'], defaultPlan.time), light: readSpan(raw['light'], defaultPlan.light) }
    },
    (ctrlSet) => ({ ctrlSet }),
    { check: (next) => refusePlan(thing) ?? findConflict(next) },
  )

const labels = {
  time: { open: 'DOOR_OPENS_AT', close: 'DOOR_CLOSES_AT' },
  light: { open: 'DOOR_OPENS_LIGHT', close: 'DOOR_CLOSES_LIGHT' },
} as const
const toHour = (hour: number): string => `${String(hour).padStart(2, '0')}:00`

const darkest = 1
const levels = 9
/** Converts the reported daylight into the levels of this page, from 1 to 9. */
export const readLevel = (br: unknown): number | undefined => {
  // A missing report becomes the text `undefined`, which gives NaN and hides the row. `80` is 128,
  // and 128 * 9 / 256 is 4.5, so level 5; `ff` gives 8.96 and level 9.
  const light = Number.parseInt(String(br), 16)
  return Number.isNaN(light) ? undefined : darkest + Math.min(levels - 1, Math.floor((light * levels) / 256))
}

/** Sets when the door opens and closes by itself: at hours of the day, or with the daylight. */
export default observer(function TimerAndSensitiveControlScreen({
  navigation,
  route,
}: ScreenProps<'216_TimerAndSensitiveControlScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => ({ ...planOf(thing), records: ['time', 'light'] }))
  const plan = draft.value
  // The edit holds a complete span: with the bare `change`, the span would lose its other fields.
  const editPart = (part: keyof Plan, change: Partial<Span>) => draft.edit({ [part]: { ...plan[part], ...change } })
  const country = useZoneText(thing)
  const level = readLevel(thing.protocol.getReported('br'))
  const numberRow = (part: keyof Plan, end: 'open' | 'close', bounds: { minValue: number; maxValue: number }) => {
    const label = I18n.t(labels[part][end])
    return (
      <Row
        key={end}
        name={label}
        control={
          <DoorNumberInput
            {...bounds}
            label={label}
            toText={part === 'time' ? toHour : undefined}
            defaultValue={plan[part][end]}
            getValue={(value) => editPart(part, { [end]: value })}
          />
        }
      />
    )
  }
  const createToggle = (part: keyof Plan) => (isOn: boolean) => editPart(part, { enable: isOn ? 1 : 0 })
  // Has to be passed, as the field's own limits are 1 to 9. The minimum of 0 also lets a typed 0
  // through as midnight.
  const hours = { minValue: 0, maxValue: 23 }
  const light = { minValue: darkest, maxValue: levels }
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={route.params.title ?? I18n.t('SCHEDULE_LIGHTING_OPTIONS')}
      draft={draft}
    >
      <Group note={country ? I18n.t('DOOR_HOURS_IN', { country }) : I18n.t('DOOR_HOURS_NOTE')}>
        <Row name={I18n.t('DOOR_BY_TIME')} on={Boolean(plan.time.enable)} onToggle={createToggle('time')} />
        {Boolean(plan.time.enable) && [numberRow('time', 'open', hours), numberRow('time', 'close', hours)]}
      </Group>
      <Group note={I18n.t('DOOR_LIGHT_NOTE')}>
        <Row name={I18n.t('DOOR_BY_LIGHT')} on={Boolean(plan.light.enable)} onToggle={createToggle('light')} />
        {Boolean(plan.light.enable) && [numberRow('light', 'open', light), numberRow('light', 'close', light)]}
        {level !== undefined && <Row name={I18n.t('DOOR_LIGHT_NOW')} value={String(level)} />}
      </Group>
    </PlanPage>
  )
})
