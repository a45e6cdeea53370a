import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { writeReading } from '../../../core/util/words'
import { findNearest, openWheels } from '../../../things/kits/pickers/openWheels'
import type { RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** The range of thermostats that haven't reported one, in tenths of a degree Celsius, as the choices below. */
const defaultRange = 10
const choices = Array.from({ length: 19 }, (_, index) => 10 + 5 * index)
const describe = (tenths: number): string => writeReading(tenths / 10, '℃')

const readWaveRange = ({ params }: RMT_THERMOSTAT_PROTOCOL): number => toNumber(params['volatility'], defaultRange)
/** Writes how far the room may be from the target before the heating starts. */
export const describeWaveRange = (protocol: RMT_THERMOSTAT_PROTOCOL): string => describe(readWaveRange(protocol))

/** Lets the user choose how far the room may be from the target before the heating starts. */
export const openWaveRange = (protocol: RMT_THERMOSTAT_PROTOCOL): void =>
  openWheels({
    title: I18n.t('wave_range'),
    isNew: !choices.includes(toNumber(protocol.params['volatility'])), // the wheel shows another value then
    wheels: [{ rows: choices.map(describe), at: findNearest(choices, readWaveRange(protocol)) }],
    submit: ([row]) => protocol.sendParams({ volatility: choices[row!] }),
  })
