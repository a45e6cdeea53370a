import type { DetailParams } from '../../things/detail/detailScreen'
import type { Family } from '../../things/templates/template'

declare module '../../core/module' {
  interface Routes {
    Uiid224_Camera_DetailScreen: DetailParams
  }
}

const cameras: Family = {
  name: 'cameras',
  templates: () => import('./templates'),
  // Its settings are in reach from there.
  screens: { Uiid224_Camera_DetailScreen: () => import('../../things/detail/Uiid_Unsupport_DetailScreen') },
}

export default cameras
