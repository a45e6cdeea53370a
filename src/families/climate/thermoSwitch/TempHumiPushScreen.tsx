/*
 * Edits the notice limits in a draft and stores them on saving. `noticesOf` supplies the stored
 * record, the rows change the draft through `change`, and `save` passes it on only if `findFault`
 * finds nothing. Limits stay in the stored unit throughout: they are converted for display and for
 * the range check, and converted back on input. A second check runs on the merged record, because
 * changes from elsewhere can cross limits that were fine in the draft.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toRecord } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { isSame } from '../../../things/changes/mergeEdits'
import { settingOf } from '../../../things/changes/ofThing'
import {
  fromShown,
  getSign,
  isFahrenheit,
  type Quantity,
  toShown,
  toTenths,
} from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { lacksReading } from '../autoControl/ProbeAlert'
import { findRangeFault } from '../autoControl/range'

/**
 * Adds the params of this screen to the shared `Routes`, so that `route.params` is typed here.
 */
declare module '../../../core/module' {
  interface Routes {
    TempHumiPushScreen: { thing: Thing; name: string }
  }
}

/** The cloud sends a notice when a reading is beyond these limits, in degrees Celsius or percent. */
interface Limits {
  enable?: boolean
  high?: number
  low?: number
}
export type TempHumiNotify = Partial<Record<Quantity, Limits>>

/**
 * The order counts: it is that of the rows and groups, and `findFault` reports the first fault in
 * it.
 */
const quantities = [
  { quantity: 'temperature', name: 'Temperature' },
  { quantity: 'humidity', name: 'Humidity' },
] as const

/**
 * Equal limits count as crossed: 25 and 25 does, 26 and 25 doesn't. With one limit missing or the
 * notice off, nothing can cross.
 */
const areCrossed = ({ enable, high, low }: Limits) =>
  Boolean(enable) && high !== undefined && low !== undefined && high <= low
/**
 * The spread is shallow: a stored entry replaces the whole default of its reading, and a reading
 * that isn't stored stays off.
 */
const readNotices = (stored: unknown): TempHumiNotify => ({
  temperature: { enable: false },
  humidity: { enable: false },
  ...toRecord(stored),
})
/** The stored limits of both readings, which are merged one by one with the changes of other phones. */
const noticesOf = (thing: Thing) => ({
  ...settingOf<TempHumiNotify>(thing, 'tempHumiNotify', readNotices, (next, fresh) => {
    // A crossed pair counts only if it differs from `fresh`. One that is crossed there already,
    // and untouched here, therefore can't block a change to the other reading.
    const isCrossed = quantities.some(
      ({ quantity }) => areCrossed(next[quantity] ?? {}) && !isSame(next[quantity], fresh[quantity]),
    )
    return isCrossed ? 'first_larger_second' : undefined
  }),
  records: quantities.map(({ quantity }) => quantity),
})

/** Why the limits can't be saved. */
function findFault(notices: TempHumiNotify, thing: Thing): string | undefined {
  for (const { quantity } of quantities) {
    const { enable, high, low } = notices[quantity] ?? {}
    // Limits of a notice that is off aren't checked, so it can be switched off whatever they are.
    if (!enable) continue
    // One limit is enough, for a notice on one side only.
    if (high === undefined && low === undefined) return I18n.t('enter_condition')
    const inF = quantity === 'temperature' && isFahrenheit(thing)
    // The check sees the numbers that the user sees, in Fahrenheit if that is in use. A missing
    // limit stays in the array as undefined, so that the high one remains first.
    const shown = [high, low].map((limit) => (limit === undefined ? limit : toTenths(toShown(limit, inF))))
    const fault = findRangeFault(thing, quantity, shown, inF)
    if (fault) return fault
  }
  return undefined
}

/** Edits the limits of temperature and humidity beyond which the user gets a notice. */
export default observer(function TempHumiPushScreen({ navigation, route }: ScreenProps<'TempHumiPushScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => noticesOf(thing))
  const notices = draft.value
  // Passes on the whole entry of the reading, so switching a notice off and on again keeps its
  // limits.
  const change = (quantity: Quantity, limits: Limits) => draft.edit({ [quantity]: { ...notices[quantity], ...limits } })
  const save = () => {
    const fault = findFault(notices, thing)
    // With a fault, the toast is all that happens, and the draft keeps its edits.
    return fault ? void ToastUtil.showToast(fault) : draft.save()
  }

  // Both groups have the same two titles, so `label` puts the reading's name in front. An emptied
  // field is stored as undefined, which means no limit, and not as 0.
  const renderLimit = (quantity: Quantity, end: 'high' | 'low') => {
    const inF = isFahrenheit(thing) && quantity === 'temperature'
    const limit = notices[quantity]?.[end]
    const name = I18n.t(end === 'high' ? 'TEMP_HUMI_PUSH_ABOVE' : 'TEMP_HUMI_PUSH_BELOW')
    return (
      <NumberRow
        title={name}
        label={`${I18n.t(quantity === 'humidity' ? 'Humidity' : 'Temperature')}, ${name}`}
        unit={getSign(quantity, inF)}
        isSigned={quantity === 'temperature'}
        value={limit === undefined ? undefined : toTenths(toShown(limit, inF))}
        onChange={(next) => change(quantity, { [end]: next === undefined ? undefined : fromShown(next, inF) })}
      />
    )
  }
  // Without a reading, a row is disabled only while its notice is off, so a notice that is on can
  // still be switched off after the probe is gone.
  return (
    <Page {...{ navigation, draft, save }} title={route.params.name}>
      <Group note={I18n.t('TEMP_HUMI_PUSH_NOTE')}>
        {quantities.map(({ quantity, name }) => (
          <Row
            key={quantity}
            name={I18n.t(name)}
            on={notices[quantity]?.enable ?? false}
            onToggle={(enable) => change(quantity, { enable })}
            disabled={lacksReading(thing, quantity) && !notices[quantity]?.enable}
            onDisabled={() => toast('NO_SENSOR_CONNECTED')}
          />
        ))}
      </Group>
      {quantities.map(
        ({ quantity, name }) =>
          notices[quantity]?.enable && (
            <Group key={quantity} title={I18n.t(name)}>
              {renderLimit(quantity, 'high')}
              {renderLimit(quantity, 'low')}
            </Group>
          ),
      )}
    </Page>
  )
})
