/*
 * Builds the settings rows of a single valve: two switches, and two temperatures that are chosen
 * on a wheel. A row reads the reported state through `valveOf` and turns the user's choice into
 * params, which `switches` or `sendSetting` passes on. `temperatureRow` makes both wheels from a
 * `Scale`, whose numbers stay tenths of a degree until they are written as text.
 */
import { observer } from 'mobx-react-lite'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { findNearest, openWheels } from '../../../things/kits/pickers/openWheels'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { switches } from '../../../things/settings/rows'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { Row } from '../../../ui/page/Row'
import type { Params } from '../../../things/templates/template'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

/**
 * Groups are left out even where their state is a valve's, so none of these rows appears for them.
 */
const isValve = (thing: Thing): boolean => Boolean(stateOf(thing, THERMOSTAT_7017_PROTOCOL)) && !thing.groupThing
const valveOf = (thing: Thing) => stateOf(thing, THERMOSTAT_7017_PROTOCOL)

/** The range of a setting, in tenths of a degree, and how it is read and sent. */
interface Scale {
  lowest: number
  highest: number
  /**
   * `highest` must lie a whole number of steps above `lowest`, or the wheel ends short of it.
   */
  step: number
  note?: TextKey
  /**
   * Undefined until the valve has reported the value; the wheel then begins at the row nearest to
   * 0.
   */
  read(valve: THERMOSTAT_7017_PROTOCOL): number | undefined
  toParams(valve: THERMOSTAT_7017_PROTOCOL, value: number): Params
}
const writeTenths = (tenths: number): string => writeReading(tenths / 10, '℃')

/** A settings row for a temperature that is chosen on a wheel. */
const temperatureRow = ({ lowest, highest, step, note, read, toParams }: Scale): Pick<SettingItem, 'Row'> => ({
  Row: observer(function TemperatureRow({ name, thing }: SettingRowProps) {
    const valve = valveOf(thing)
    const now = valve && read(valve)
    // 40 to 350 in steps of 5 gives 63 rows, -70 to 70 in steps of 2 gives 71. The position of a
    // row is the index by which `submit` finds its value.
    const values = Array.from({ length: (highest - lowest) / step + 1 }, (_, row) => lowest + row * step)
    const openChoice = () =>
      openWheels({
        title: name,
        note: note && I18n.t(note),
        isNew: now === undefined || !values.includes(now), // the wheel shows another value then
        wheels: [{ rows: values.map(writeTenths), at: findNearest(values, now ?? 0) }],
        submit([row]) {
          // Resolves the thing again on confirming, since the wheel can stay open for long. If it
          // then has no valve state, nothing is sent and the result is false.
          const device = toCurrent(thing)
          const current = valveOf(device)
          return current ? sendSetting(device, toParams(current, values[row!]!), { isQuiet: true }) : false
        },
      })
    // A reported 0 stays 0 here, and undefined stays undefined instead of becoming NaN.
    return <Row name={name} value={writeReading(now && now / 10, '℃')} onPress={openChoice} />
  }),
})

export const valveRows: SettingItem[] = [
  {
    section: 'device',
    label: 'CHILD_LOCK',
    when: isValve,
    ...switches({
      isOn: (thing) => !!valveOf(thing)?.childLock,
      // `childLockToggle` negates its argument, so the wanted state goes in negated: switching on
      // passes false and sends `childLock: true`.
      toParams: (next, thing) => valveOf(thing)?.childLockToggle(!next) ?? {},
    }),
  },
  {
    section: 'device',
    label: 'OPEN_WINDOW_DETECTION',
    when: isValve,
    ...switches({
      isOn: (thing) => !!valveOf(thing)?.windowSwitch,
      toParams: (windowSwitch) => ({ windowSwitch }),
    }),
  },
  {
    section: 'device',
    label: 'ANTI_FROST_TEMP',
    when: isValve,
    ...temperatureRow({
      lowest: 40,
      highest: 350,
      step: 5,
      read: (valve) => valve.ecoTargetTemp,
      toParams: (valve, value) => valve.getEcoTargetTempParams(value),
    }),
  },
  {
    section: 'device',
    label: 'TEMP_CALI',
    when: isValve,
    ...temperatureRow({
      lowest: -70,
      highest: 70,
      step: 2,
      note: 'TEMP_CALI_TIP',
      read: (valve) => valve.tempCorrection,
      toParams: (valve, value) => valve.getTempCorrectionParams(value),
    }),
  },
]
