import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import type { Thing } from '../../../things/model/Thing'
import { switches } from '../../../things/settings/rows'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { Wheels } from '../../../ui/pickers/Wheels'
import type { Params } from '../../../things/templates/template'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'

const valveOf = ({ protocol }: Thing) => protocol as THERMOSTAT_7017_PROTOCOL
const isValve = ({ uiid, groupThing }: Thing): boolean => [7017, 1772].includes(Number(uiid)) && !groupThing

/** All in tenths of a degree. */
interface Scale {
  lowest: number
  highest: number
  step: number
  note?: TextKey
  read(valve: THERMOSTAT_7017_PROTOCOL): number | undefined
  toParams(valve: THERMOSTAT_7017_PROTOCOL, value: number): Params
}
const describe = (tenths: number): string => writeReading(tenths / 10, '℃')

function TemperatureWheel({ scale, now, submit }: { scale: Scale; now: number; submit(value: number): void }) {
  const { lowest, highest, step, note } = scale
  const values = Array.from({ length: (highest - lowest) / step + 1 }, (_, row) => lowest + row * step)
  const nearest = Math.round((now - lowest) / step)
  const [row, setRow] = useState(Math.min(Math.max(nearest, 0), values.length - 1))
  return (
    <>
      <Group note={note && I18n.t(note)}>
        <Wheels list={[values.map(describe)]} value={[row]} onChange={(_, next) => setRow(next)} />
      </Group>
      <MainButton name={I18n.t('CONFIRM')} onPress={() => submit(values[row]!)} />
    </>
  )
}

/** A temperature that the valve keeps, chosen on a wheel. */
const turns = (scale: Scale): Pick<SettingItem, 'Row'> => ({
  Row: observer(function TemperatureRow({ name, thing }: SettingRowProps) {
    const now = scale.read(valveOf(thing))
    const choose = () =>
      openSheet({ title: name }, (close) => (
        <TemperatureWheel
          scale={scale}
          now={now ?? 0}
          submit={(value) => {
            close()
            void sendSetting(thing, scale.toParams(valveOf(thing), value))
          }}
        />
      ))
    return <Row name={name} value={now === undefined ? undefined : describe(now)} onPress={choose} />
  }),
})

export const valveRows: SettingItem[] = [
  {
    section: 'device',
    at: 640,
    label: 'CHILD_LOCK',
    when: isValve,
    ...switches({
      isOn: (thing) => !!valveOf(thing).childLock,
      toParams: (next, thing) => valveOf(thing).childLockToggle(!next),
    }),
  },
  {
    section: 'device',
    at: 645,
    label: 'OPEN_WINDOW_DETECTION',
    when: isValve,
    ...switches({
      isOn: (thing) => !!valveOf(thing).windowSwitch,
      toParams: (windowSwitch) => ({ windowSwitch }),
    }),
  },
  {
    section: 'device',
    at: 650,
    label: 'ANTI_FROST_TEMP',
    when: isValve,
    ...turns({
      lowest: 40,
      highest: 350,
      step: 5,
      read: (valve) => valve.ecoTargetTemp,
      toParams: (valve, value) => valve.getEcoTargetTempParams(value),
    }),
  },
  {
    section: 'device',
    at: 660,
    label: 'TEMP_CALI',
    when: isValve,
    ...turns({
      lowest: -70,
      highest: 70,
      step: 2,
      note: 'TEMP_CALI_TIP',
      read: (valve) => valve.tempCorrection,
      toParams: (valve, value) => valve.getTempCorrectionParams(value),
    }),
  },
]
