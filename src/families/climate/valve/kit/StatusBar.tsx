/*
 * Turns a valve's raw readings into three labelled measures for `Surroundings`. Each reading may
 * be missing, and then shows "--" in its place.
 */
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../../core/texts/I18n'
import { lookUp } from '../../../../core/util/outside'
import { Surroundings } from '../../../../things/kits/appliance/Surroundings'
import { getBatteryText, isBatteryLow } from '../display'
import { formatTemp } from '../model'
import type { THERMOSTAT_7017_PROTOCOL } from '../protocol'

/**
 * Keyed by the raw `workState`. A value other than these two finds no entry and is shown like a
 * missing one.
 */
const states: Record<string, 'HEATING2' | 'INSULATION_NEW'> = { '1': 'HEATING2', '0': 'INSULATION_NEW' }

/** Shows what the valve does, the room's temperature and the battery. */
export function StatusBar({ workState, temperature, battery }: Partial<THERMOSTAT_7017_PROTOCOL>) {
  // Used for the battery alone, and only when it is low: a level of 29 gets this colour, 30 keeps
  // the default.
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  const state = lookUp(states, workState)
  return (
    <Surroundings
      measures={[
        { name: I18n.t('CURRENT_STATUS'), value: state ? I18n.t(state) : '--' },
        {
          name: I18n.t('CURRENT_TEMP'),
          value: String(temperature === undefined ? '--' : formatTemp(temperature)),
          unit: '℃',
        },
        {
          name: I18n.t('CAMERA_BATTERY_LEVEL'),
          value: getBatteryText(battery),
          color: isBatteryLow(battery) ? tipsTextColor : undefined,
        },
      ]}
    />
  )
}
