/*
 * Maps route names to functions that import the screens, so a screen's code is loaded when its
 * function is called and not together with this table. The unsupported device's route also gets
 * its params typed here.
 */
import { type Module, page } from '../../core/module'
import type { DetailParams } from './detailScreen'

declare module '../../core/module' {
  interface Routes {
    Uiid_Unsupport_DetailScreen: DetailParams
  }
}

/**
 * Three routes share this import and two share the next, since those files hold several screens.
 */
const lightScenes = () => import('../kits/lightScenes/screens')
const timeLines = () => import('../history/TimeLineScreen')

/** The screens of this module that belong to devices' pages. */
export const detailScreens: Module['screens'] = {
  Uiid_Unsupport_DetailScreen: () => import('./Uiid_Unsupport_DetailScreen'),
  MatterHubCenterScreen: () => import('../kits/matter/MatterHubCenterScreen'),
  PowerStatisticsChannelSelectScreen: () => import('../kits/switchDetail/PowerStatisticsChannelSelectScreen'),
  TimeLineScreen: page(timeLines, 'TimeLineScreen'),
  ZigBeeSubDeviceHistoryScreen: page(timeLines, 'ZigBeeSubDeviceHistoryScreen'),
  PickLightSceneScreen: page(lightScenes, 'PickLightSceneScreen'),
  LightSceneDeviceInfoPickerScreen: page(lightScenes, 'LightSceneDeviceInfoPickerScreen'),
  SelectOutletStudyScreen: page(lightScenes, 'SelectOutletStudyScreen'),
}
