import type { TemplateRow } from '../../things/templates/template'
import probeSwitch from './probeSwitch/type'
import rmtThermostat from './rmtThermostat/type'
import thermoSwitch from './thermoSwitch/type'
import thermostats from './thermostat/types'
import valves from './valve/types'

const templates: readonly TemplateRow[] = [thermoSwitch, probeSwitch, rmtThermostat, ...thermostats, ...valves]

export default templates
