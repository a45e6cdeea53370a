import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Thing } from '../../things/model/Thing'

const rollingDoor = () => import('./rollingDoor/page')
const doorRemote = () => import('./doorRemote/pages')
const settings = () => import('./motorSettings/pages')
const motorSettings = () => import('./curtainMotor/settingPages')

/** Pages of doors, gates and curtains. */
const pages = {
  Uiid67_RollingDoor_DetailScreen: page(rollingDoor, 'RollingGateScreen'),
  Uiid91_RollingDoor_DetailScreen: page(rollingDoor, 'RollingDoorScreen'),
  /** Gates and doors that receive commands, but never report their state. */
  Uiid131_RollGate_DetailScreen: page(doorRemote, 'GateScreen'),
  Uiid213_Control_Door_DetailScreen: page(doorRemote, 'LockableDoorScreen'),
  Uiid214_BleRemote_Control_DetailScreen: page(doorRemote, 'DoorWithLightScreen'),
  /** A door that opens and closes by itself, by the hour or the daylight. */
  Uiid216_Door_Control_DetailScreen: () => import('./doorController/page'),
  Uiid11_Curtain_DetailScreen: () => import('./curtain/page'),
  Zigbee_Curtain_DetailScreen: () => import('./zigbeeCurtain/page'),
  Uiid7015_CurtainMotor_DetailScreen: () => import('./curtainMotor/page'),
}
const settingPages = {
  /** Chooses the kind of curtain, which decides on its picture. */
  CurtainTypeSettingScreen: page(settings, 'CurtainTypeSettingScreen'),
  /** Sets the positions that the curtain's page offers. */
  PercentSettingScreen: page(settings, 'PercentSettingScreen'),
  /** Locks the door's own keys. */
  RollingDoorMotorFunctionScreen: page(settings, 'RollingDoorMotorFunctionScreen'),
  BleRemoteDevicePairScreen: page(settings, 'BleRemoteDevicePairScreen'),
  ClearAllRemoteControlScreen: page(settings, 'ClearAllRemoteControlScreen'),
  CurtainDirectionScreen: page(motorSettings, 'CurtainDirectionScreen'),
  /** Chooses whether the motor moves only while a button is held, or by itself to a position. */
  RunningModeSettingScreen: page(motorSettings, 'RunningModeSettingScreen'),
  DeviceFullyOpenExtraTimeScreen: () => import('./curtainMotor/DeviceFullyOpenExtraTimeScreen'),
  /** Settings of a door's Bluetooth receiver. */
  AdvancedSettingScreen: () => import('./doorRemote/AdvancedSettingScreen'),
  DeviceRunningTimeScreen: () => import('./doorRemote/DeviceRunningTimeScreen'),
  DeviceTimezoneScreen: () => import('./doorController/DeviceTimezoneScreen'),
  /** Sets when a door opens and closes by itself: by the hour or the daylight. */
  '216_TimerAndSensitiveControlScreen': () => import('./doorController/TimerAndSensitiveControlScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages, Record<keyof typeof settingPages, { thing: Thing; title?: string }> {}
}

export const motorSettingRows = [
  () => import('./motorSettings/settingRows'),
  () => import('./rollingDoor/settingRows'),
  () => import('./doorRemote/settingRows'),
  () => import('./doorController/settingRows'),
  () => import('./zigbeeCurtain/settingRows'),
  () => import('./curtainMotor/settingRows'),
]

export const motorPages = { ...pages, ...settingPages }
