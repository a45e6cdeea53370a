import type { Module } from '../../core/module'
import type { DetailParams } from './detailScreen'

declare module '../../core/module' {
  interface Routes {
    Uiid_Unsupport_DetailScreen: DetailParams
  }
}

const lightScenes = () => import('../kits/lightScenes/screens')
const timeLines = () => import('../history/TimeLineScreen')

export const detailScreens: Module['screens'] = {
  Uiid_Unsupport_DetailScreen: () => import('./Uiid_Unsupport_DetailScreen'),
  PowerStatisticsChannelSelectScreen: () => import('../kits/switchDetail/PowerStatisticsChannelSelectScreen'),
  TimeLineScreen: async () => ({ default: (await timeLines()).TimeLineScreen }),
  ZigBeeSubDeviceHistoryScreen: async () => ({ default: (await timeLines()).ZigBeeSubDeviceHistoryScreen }),
  PickLightSceneScreen: async () => ({ default: (await lightScenes()).PickLightSceneScreen }),
  LightSceneDeviceInfoPickerScreen: async () => ({ default: (await lightScenes()).LightSceneDeviceInfoPickerScreen }),
  SelectOutletStudyScreen: async () => ({ default: (await lightScenes()).SelectOutletStudyScreen }),
  SelectDateScreen: () => import('../kits/charts/SelectDateScreen'),
}
