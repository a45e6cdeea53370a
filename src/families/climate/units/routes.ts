/*
 * Makes the unit screens available as pages that share one dynamic import, and adds their names to
 * `Routes`, where each requires a `thing`.
 */
import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

const pages = () => import('./pages')

export const unitPages = {
  TemperatureUnitScreen: page(pages, 'TemperatureUnitScreen'),
  /** For sensors behind a hub, which have a display. */
  TemperatureWithScreenUnitScreen: page(pages, 'SensorUnitScreen'),
  ThermostatScaleScreen: page(pages, 'ThermostatScaleScreen'),
}

declare module '../../../core/module' {
  interface Routes extends Record<keyof typeof unitPages, { thing: Thing }> {}
}
