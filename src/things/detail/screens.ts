import type { Module } from '../../core/module'
import type { DetailParams } from './detailScreen'

declare module '../../core/module' {
  interface Routes {
    Uiid_Unsupport_DetailScreen: DetailParams
  }
}

export const detailScreens: Module['screens'] = {
  Uiid_Unsupport_DetailScreen: () => import('./Uiid_Unsupport_DetailScreen'),
  PowerStatisticsChannelSelectScreen: () => import('../kits/switchDetail/PowerStatisticsChannelSelectScreen'),
  SelectDateScreen: () => import('../kits/charts/SelectDateScreen'),
}
