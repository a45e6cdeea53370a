import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Family } from '../../things/templates/template'

const hub = () => import('./hub/page')
const pages = {
  Uiid66_ZigbeeMainDevice_DetailScreen: page(hub, 'plain'),
  Uiid96_ZigbeeMainDevice_DetailScreen: page(hub, 'withLightAndTone'),
  Uiid149_SmartGateway_DetailScreen: page(hub, 'plain'),
  Uiid20000_ZigbeeMainDevice_DetailScreen: page(hub, 'withLight'),
  Uiid30002_Aggregator_DetailScreen: () => import('./matterBridge/page'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages {}
}

const panels: Family = { name: 'panels', templates: () => import('./templates'), screens: pages }

export default panels
