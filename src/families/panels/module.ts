import type { DetailParams } from '../../things/detail/detailContext'
import type { Family } from '../../things/templates/template'

const pages = { Uiid96_ZigbeeMainDevice_DetailScreen: () => import('./hub/page') }
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages {}
}

const panels: Family = { name: 'panels', templates: () => import('./templates'), screens: pages }

export default panels
