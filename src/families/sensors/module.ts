import type { DetailParams } from '../../things/detail/detailContext'
import type { Family } from '../../things/templates/template'

/** Pages of devices by route. */
const pages = {
  TempHumSensorDetailScreen: () => import('./climate/page'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {}
}

const sensors: Family = { name: 'sensors', templates: () => import('./templates'), screens: pages }

export default sensors
