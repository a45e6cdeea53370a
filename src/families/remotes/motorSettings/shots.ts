/*
 * Opens pages of the app in a prepared state, keyed by a page name or by a description. Pages that
 * need only a device share `settingsOf`, which finds the thing by name and passes it to the page.
 * The last two entries first set a flag on the curtain's motor, because the setup state isn't part
 * of the route's parameters.
 */
import type { Shots } from '../../../ui/gallery/shots'
import { motorOf } from '../../../things/kits/motor/drive'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import type { Routes } from '../../../core/module'

const curtain = 'Living-room curtain'
const door = 'Garage door'
const blind = 'Kitchen blind'
const none = () => undefined

/**
 * The device is looked up only when the returned function runs. `as never` is needed because
 * `page` can be any route.
 */
const settingsOf =
  (page: keyof Routes, name: string): Shots[string] =>
  ({ open, thing }) =>
    open(page, { thing: thing(name) } as never)

/** Pages of doors and curtains that need a device, or a certain state. */
export default {
  CurtainTypeSettingScreen: settingsOf('CurtainTypeSettingScreen', curtain),
  PercentSettingScreen: settingsOf('PercentSettingScreen', curtain),
  RollingDoorMotorFunctionScreen: settingsOf('RollingDoorMotorFunctionScreen', door),
  BleRemoteDevicePairScreen: settingsOf('BleRemoteDevicePairScreen', door),
  ClearAllRemoteControlScreen: settingsOf('ClearAllRemoteControlScreen', door),
  CurtainDirectionScreen: settingsOf('CurtainDirectionScreen', blind),
  RunningModeSettingScreen: settingsOf('RunningModeSettingScreen', blind),
  DeviceFullyOpenExtraTimeScreen: settingsOf('DeviceFullyOpenExtraTimeScreen', blind),
  AdvancedSettingScreen: settingsOf('AdvancedSettingScreen', door),
  DeviceRunningTimeScreen: settingsOf('DeviceRunningTimeScreen', door),
  DeviceTimezoneScreen: settingsOf('DeviceTimezoneScreen', door),
  'First setup of a curtain': ({ open, thing }) => {
    const device = thing(curtain)
    // Set before the page opens, so its first render already finds the setup on.
    motorOf(device)!.setQuickSetup(true)
    open('Uiid11_Curtain_DetailScreen', { thing: device } as never)
  },
  'A curtain in a scene': ({ open, thing }) => {
    // Undoes what the entry above sets, so the order of the two doesn't matter.
    motorOf(thing(curtain))!.setQuickSetup(false)
    open('SceneDeviceInfoPickerScreen', {
      device: thing(door),
      scene: new SceneEntity(),
      isCondition: false,
      onSubmitDeviceInfo: none,
    })
  },
} satisfies Shots
