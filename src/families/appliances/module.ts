import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Thing } from '../../things/model/Thing'
import type { Family } from '../../things/templates/template'

/** Pages of devices, by route. "Uiid" stands before the number of a device type. */
const pages = {
  Uiid55_SweepingRobot_DetailScreen: () => import('./robot/page'),
  Uiid176_Washing_Machine_DetailScreen: () => import('./washer/page'),
  Uiid49_DrumvaleBed_DetailScreen: () => import('./bed/page'),
  Uiid156_Keyboard_DetailScreen: () => import('./keypad/page'),
}
const robotSettings = () => import('./robot/settings')
const settingPages = {
  SweepingVoiceScreen: page(robotSettings, 'VoiceScreen'),
  /** Chooses "dark" or "light", the robot's setting "Color". */
  SweepingColorScreen: page(robotSettings, 'ColorScreen'),
  SweepingRechargeScreen: page(robotSettings, 'RechargeScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages, Record<keyof typeof settingPages, { thing: Thing }> {}
}

/** Vacuum robots, washing machines, electric beds and keypads. */
const appliances: Family = {
  name: 'appliances',
  templates: () => import('./templates'),
  screens: { ...pages, ...settingPages },
  adds: { settingRows: [() => import('./settingRows')] },
}

export default appliances
