/*
 * Collects the climate family's device templates into one flat, read-only list, its default
 * export. Single templates and whole groups of them come from their own modules, and nothing is
 * computed or registered here.
 */
import type { TemplateRow } from '../../things/templates/template'
import airCleaner46 from './airCleaner46/type'
import airCleaner93 from './airCleaner93/type'
import airConditioner151 from './airConditioner151/type'
import airConditioner80 from './airConditioner80/type'
import fanLight from './airFan/fanLight/type'
import speedModeFan from './airFan/speedMode/type'
import threeGearFan from './airFan/threeGear/type'
import bathHeater from './bathHeater/type'
import diffuser from './diffuser/type'
import humidifier from './humidifier/type'
import probeSwitch from './probeSwitch/type'
import radioFans from './radioFan/types'
import rmtThermostat from './rmtThermostat/type'
import roomHeater from './roomHeater/type'
import thermoSwitch from './thermoSwitch/type'
import thermostats from './thermostat/types'
import valves from './valve/types'
import waterHeater from './waterHeater/type'

/**
 * The groups `thermostats`, `valves` and `radioFans` are spread, so their rows stand beside the
 * single templates instead of nested inside the list. The `readonly` type keeps importers from
 * adding or sorting rows in place.
 */
const templates: readonly TemplateRow[] = [
  thermoSwitch,
  probeSwitch,
  rmtThermostat,
  ...thermostats,
  ...valves,
  airConditioner151,
  airConditioner80,
  airCleaner46,
  airCleaner93,
  humidifier,
  diffuser,
  bathHeater,
  waterHeater,
  roomHeater,
  threeGearFan,
  fanLight,
  speedModeFan,
  ...radioFans,
]

export default templates
