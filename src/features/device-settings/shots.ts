/*
 * Says how to bring a sample phone to each page of the device settings, so that a picture of it
 * can be taken. Each entry maps the name of a shot to a function that gets the phone, looks up a
 * sample thing by name and opens a route with it. Some then press through to a page or dialog that
 * depends on an earlier step. The small helpers at the top cover the common cases, and entries
 * that need more are written out.
 */
import { I18n } from '../../core/texts/I18n'
import type { Routes } from '../../core/module'
import type { ShotPhone, Shots } from '../../ui/gallery/shots'

/**
 * Returns a function, so the thing is looked up when the shot is taken and not when this module
 * loads. To run it inside another shot, call the result with the phone, as
 * `settingsOf('Kettle')(phone)`.
 */
const settingsOf = (name: string) => (phone: ShotPhone) =>
  phone.open('DeviceSettingScreen', { thing: phone.thing(name) })
/**
 * `params` is spread after `thing` and could replace it. The object is built when this module
 * loads, so a text translated inside it is translated then too; only the thing is looked up later.
 */
const pageOf = (route: keyof Routes, name: string, params?: object) => (phone: ShotPhone) =>
  phone.open(route, { thing: phone.thing(name), ...params })
/** Opens a page about the touch switch's channels that may not be on together. */
const lockOf = (route: keyof Routes, params?: object) => (phone: ShotPhone) =>
  phone.open(route, { deviceid: phone.thing('Touch switch').deviceid, ...params })

/**
 * A key is usually the route that the shot shows. Where one route has several shots, a quoted key
 * adds what differs, and a key may also name a dialog or a page reached by pressing.
 */
const shots: Shots = {
  DeviceSettingScreen: settingsOf('Kettle'),
  'DeviceSettingScreen lamp': settingsOf('Desk lamp'),
  'DeviceSettingScreen sub-device': settingsOf('Attic light'),
  'DeviceSettingScreen group': settingsOf('Way upstairs'),
  'DeviceSettingScreen shared': settingsOf('Neighbour’s lamp'),
  'DeviceSettingScreen Matter': settingsOf('Twin plug'),
  async 'Delete device'(phone) {
    // Opens the page first, as the button to press is on it.
    settingsOf('Kettle')(phone)
    await phone.press('DELETE_DEVICE')
  },
  AutoUpdateOtaScreen: (phone) => phone.open('AutoUpdateOtaScreen', { thing: phone.thing('Wardrobe light') }),
  RoomDevicePositionScreen: (phone) => phone.open('RoomDevicePositionScreen', { thing: phone.thing('Kettle') }),
  GroupDeviceManageScreen: (phone) => phone.open('GroupDeviceManageScreen', { thing: phone.thing('Way upstairs') }),
  MultiChannelModifyDeviceNameScreen: (phone) =>
    phone.open('MultiChannelModifyDeviceNameScreen', { thing: phone.thing('Ceiling lights') }),
  ShowIconTypeScreen: (phone) =>
    phone.open('ShowIconTypeScreen', {
      thing: phone.thing('Kettle'),
      supportIconTypeArr: { uiid: 1, iconTypes: [2, 4, 10] },
      // The page expects a callback for the chosen icon; in a shot nothing is chosen, so it does
      // nothing.
      setValue: () => undefined,
      type: 'singleChannel',
    }),
  ShowIconTypesSelectChannelScreen: (phone) =>
    phone.open('ShowIconTypesSelectChannelScreen', { thing: phone.thing('Ceiling lights'), type: 'mutileChannel' }),
  SwitchWIFISettingScreen: (phone) => phone.open('SwitchWIFISettingScreen', { thing: phone.thing('Doorbell') }),
  ZigbeeChannelScreen: (phone) => phone.open('ZigbeeChannelScreen', { thing: phone.thing('Zigbee hub') }),
  EditButtonSettingScreen: (phone) => phone.open('EditButtonSettingScreen', { thing: phone.thing('Kettle') }),
  async 'PIN of the keys'(phone) {
    // Changes the sample thing before its page opens, so the page is drawn with this value from
    // the start.
    phone.thing('Kettle').updateParams({ controlType: 'none' })
    settingsOf('Kettle')(phone)
    await phone.press('PINCODE_CONTROL_TYPE')
  },
  // Reached through its row on the settings page instead of by route, so the page gets the
  // parameters that the row itself passes on.
  SingleDevicePowerOnScreen: async (phone) => {
    settingsOf('Wardrobe light')(phone)
    await phone.press('ENERGIZING_STATE')
  },
  MultipleDevicePowerOnSelectScreen: (phone) =>
    phone.open('MultipleDevicePowerOnSelectScreen', {
      thing: phone.thing('Ceiling lights'),
      isSupportStartUpWithDelay: true,
    }),
  SingleInchingScreen: (phone) =>
    phone.open('SingleInchingScreen', { thing: phone.thing('Bedside lamp'), supportAction: true }),
  MultiInchingScreen: async (phone) => {
    // Opens the list for the whole thing; the press on the next line leads on from there.
    phone.open('MultiInchingScreen', { thing: phone.thing('Ceiling lights') })
    await phone.press('Film')
  },
  SingleBluetoothPowerOnScreen: (phone) =>
    phone.open('SingleBluetoothPowerOnScreen', { thing: phone.thing('Terrace lamp') }),
  // The title is translated when the shot is taken, as it stands inside the function.
  InchingSelectTimeScreen: (phone) =>
    phone.open('InchingSelectTimeScreen', {
      title: I18n.t('INCHING_TIME_SWITCH'),
      defaultTime: 1500,
      // Required by the page, but no time is submitted in a shot.
      onSubmitTime: () => {},
    }),
  'DeviceSettingScreen wall switch': settingsOf('Touch switch'),
  DeviceInnerLockScreen: lockOf('DeviceInnerLockScreen'),
  DeviceInnerLockListScreen: lockOf('DeviceInnerLockListScreen'),
  LockSelectOutletScreen: lockOf('LockSelectOutletScreen', { outlets: [0, 1] }),
  TriggerModeScreen: pageOf('TriggerModeScreen', 'Touch switch'),
  TriggerChooseModeScreen: pageOf('TriggerChooseModeScreen', 'Touch switch'),
  DetachRelayScreen: pageOf('DetachRelayScreen', 'Touch switch'),
  W68TWorkModeSelectScreen: pageOf('W68TWorkModeSelectScreen', 'Roller shutter'),
  WorkModeSelectScreen: pageOf('WorkModeSelectScreen', 'Blind'),
  M8UnSelectWorkModeScreen: pageOf('M8UnSelectWorkModeScreen', 'New relay'),
  async 'Leave motor'(phone) {
    // Starts from the mode page of a thing named Blind; the press then asks to switch its mode.
    pageOf('WorkModeSelectScreen', 'Blind')(phone)
    await phone.press('SWITCH_MODE')
  },
  async MotorModeSettingScreen(phone) {
    // The shot is named after the page it ends on, while the route opened here is the one before
    // it.
    pageOf('WorkModeSelectScreen', 'Blind')(phone)
    await phone.press('MOTOR_SETTINGS')
  },
  async SwitchModeSettingScreen(phone) {
    // Two steps, each awaited, because 'Well' can be pressed only after the first press has led to
    // it.
    pageOf('WorkModeSelectScreen', 'Pumps')(phone)
    await phone.press('EXTERNAL_MODE')
    await phone.press('Well')
  },
  PushNotificationScreen: pageOf('PushNotificationScreen', 'Dryer'),
  BleSettingDelayScreen: pageOf('BleSettingDelayScreen', 'Balcony light'),
  BleSettingDelayOperatorScreen: pageOf('BleSettingDelayOperatorScreen', 'Balcony light', { initSwitch: 'on' }),
  BLEDelaySettingRecordScreen: pageOf('BLEDelaySettingRecordScreen', 'Balcony light'),
  LaboratoryScreen: pageOf('LaboratoryScreen', 'Large panel'),
  ZigbeeModeScreen: pageOf('ZigbeeModeScreen', 'Large panel'),
  StrokeCalibrationScreen: pageOf('StrokeCalibrationScreen', 'Roller shutter'),
  SwitchGradientScreen: pageOf('SwitchGradientScreen', 'Attic lamp'),
  DevicePersonaliseScreen: pageOf('DevicePersonaliseScreen', 'Touch switch'),
  DevicePersonaliseSettingScreen: pageOf('DevicePersonaliseSettingScreen', 'Touch switch', {
    type: 'onEffects',
    title: I18n.t('W6_PERSONALISE_OPEN'),
  }),
}

export default shots
