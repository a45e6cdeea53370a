import type { Routes } from '../../src/core/module'
import { stateOf } from '../../src/things/protocol/stateOf'
import { AutoMode } from '../../src/families/climate/autoControl/AutoMode'
import { DoorbellUtils } from '../../src/families/sensors/doorbell/DoorbellUtils'
import { WIFI_DOORBELL_PROTOCOL } from '../../src/families/sensors/doorbell/protocol'
import { colorForms } from '../../src/families/lights/dimmers/forms'
import { partnerForms } from '../../src/families/lights/partnerBulb/forms'
import type { LightOperation } from '../../src/families/lights/shared/lightActions'
import { getCategories } from '../../src/features/pairing/categories/categories'
import { DeviceShareStore } from '../../src/features/sharing/devices/DeviceShareStore'
import { PagingUtil } from '../../src/things/history/PagingUtil'
import type { Thing } from '../../src/things/model/Thing'
import { ThingsStore } from '../../src/things/model/ThingsStore'
import { getSpanParams } from '../../src/things/timers/spans'
import { TimerManager } from '../../src/things/timers/TimerManager'
import type { ShotPhone, Shots } from '../../src/ui/gallery/shots'

// Pages without an entry in a `shots.ts`, and the params with which each is opened.

const doNothing = () => undefined

/** Finds the first device of a type. */
function ofType(uiid: number): Thing {
  const thing = ThingsStore.thingsList.find((one) => one.uiid === uiid)
  if (!thing) throw new Error(`The home has no device of type ${uiid}`)
  return thing
}

type ThingRoute = { [R in keyof Routes]: { thing: Thing } extends Routes[R] ? R : never }[keyof Routes]
/** Pages that need only a device, and the type of a device that has them. */
const withThing: { [R in ThingRoute]?: number } = {
  DeviceOverloadProtectScreen: 190, // limits at which a socket turns itself off
  M8OverloadDetailScreen: 126, // the same for a relay that drives a motor
  LocalThingSettingScreen: 1, // settings of a radio receiver that only this phone knows
  MultModifyLocalThingNameScreen: 7, // names of such a receiver and of its channels
  Rhy_Light_ActionBar_Scene_Screen: 173, // built-in scenes of an LED strip
  CustomizeSceneSetting: 173, // edits the user’s own scene for an LED strip
  Uiid148ModeDetailScreen: 148, // modes of a white Bluetooth lamp
  SelfDevSceneListScreen: 148, // presets stored in a Bluetooth lamp
  EffectivePeriodListScreen: 15, // periods in which a climate switch’s own limits apply
  RmtThermostatProgramScreen: 26, // weekly schedule of a thermostat with frost protection
  ThermostatProgramModeScreen: 1769, // weekly schedule of a thermostat behind a Zigbee hub
  FanLightDevicePowerOnMainScreen: 34, // what lamp and fan do after a power cut
  SelfDevClearCodeDetailScreen: 152, // makes a fan forget its remote controls
  TemperatureWithScreenUnitScreen: 7014, // °C or °F on a sensor’s own display
  ThermostatScaleScreen: 127, // °C or °F for a thermostat
  DoorMagneticPushSettingScreen: 102, // which reports of a door sensor become notifications
  WifiMotionPushSettingScreen: 155, // the same for a motion sensor
  DefenceDelaySettingScreen: 154, // how long a security hub waits before it arms itself
  Uiid203_SubDeviceScreen: 203, // devices and remotes behind a large panel
  SceneEditingScreen: 172, // buttons of a scene panel
  SetAreaScreen: 172, // city whose weather and sunset a scene panel uses
  ConfigureSceneScreen: 195, // a panel’s pages of scenes
  ConfigureSceneSetScreen: 195, // scenes of all these pages in one list
  ConfigureEnergyScreen: 195, // meters whose consumption a panel shows
  PanelUnitScreen: 195,
  MeariAlarmListScreen: 62, // alarms of a partner’s camera
  GatewayCameraLiveScreen: 171,
  InfraredBrandScreen: 88, // maker of the appliance that a new infrared remote controls
  InfraredTestScreen: 88, // tries which infrared codes the appliance understands
  InfraredSelectRcScreen: 88, // chooses one of the remotes with these codes
  UIID177_GDkpq_KeyHistoryScreen: 177, // when the buttons of a scene remote were pressed
  RemoteChannelScreen: 118, // channels of a device, each with remotes of its own
  '216_TimerAndSensitiveControlScreen': 216, // when a door opens and closes by itself
  SweepingVoiceScreen: 55, // how loud a vacuum robot speaks
  SweepingColorScreen: 55, // a vacuum robot’s setting “Color”
  SweepingRechargeScreen: 55, // how long a vacuum robot charges
  MutileChannelRoomDevicePositionScreen: 9, // moves single channels to other rooms
  ChooseBluetoothWIFISettingScreen: 173,
  BluetoothSwitchWiFiManualInput: 173, // asks for the Wi-Fi that a device is to join
  ChannelMoreSettingScreen: 66, // rarely needed settings of a Zigbee hub
  BtnPilotLampScreen: 211, // turns a device’s indicator lamp on or off
  AmbientLightModelSelectScreen: 211,
  MultiInchingOpenScreen: 9, // after which time each channel switches itself back
  BleSettingDelayOperateScreen: 118, // countdown after which a device turns on or off
  NewTimerListScreen: 211,
  OperateHistoryRecordByDeviceScreen: 9,
  ExternalModelSelectScreen: 126, // channel whose consumption is shown
  AmmeterPowerStatisticsChannelSelectScreen: 130, // another name of the same page
  TemperatureAndHumCalibrateScreen: 133,
  SingleChannelAlias_DetailScreen: 1,
  MultipleChannelAlias_DetailScreen: 9,
  MultipleChannelCapability_DetailScreen: 9,
  AutoUpdateSingleChannel_DetailScreen: 138,
  EzivzAndMeariCameraDetailScreen: 62, // live picture of a partner’s camera
  AddSubDeviceScreen: 191, // devices to which a gateway sends commands by Bluetooth
}
/** Returns the example of such a page. */
const forThing = (route: ThingRoute) => (phone: ShotPhone) =>
  phone.open(route, { thing: ofType(withThing[route]!) } as never)

/** Params of the pages that create an account or ask for a verification code. */
const code = { operateType: 'register', account: 'new@orvane.test', countryCode: '+1' } as const
/** What is known of a device that is being added. */
const pairInfo = {
  pairType: 2,
  ssid: 'Home',
  bssid: '',
  password: 'sunflower',
  deviceSSID: 'VELMO-1000a90b01',
  deviceIp: '10.10.7.1',
}
const webUrl = { uri: '/content/page/links' }
/** Finds the first accessory of the doorbell. */
const getAccessory = () => DoorbellUtils.getSortSubDevMap(stateOf(ofType(233), WIFI_DOORBELL_PROTOCOL)!.subDevMap)[0]!
const heater = { id: '1', name: 'Kettle' }
/** Returns a function that opens the page on which a timer's white, colour or scene is set for this type of light. */
const editLight =
  (uiid: number, { pages }: typeof partnerForms, kind: 'white' | 'color' | 'scene') =>
  () => {
    const thing = ofType(uiid)
    const operation = thing.template.timerTemplate!.operation!({ switch: 'on' }, thing) as LightOperation
    pages![kind]!({ thing, operation, done: doNothing })
  }
const entries = ['Sunrise', 'Reading'].map((name, type) => ({ name, type }))

/** Opens the pages that need more than a device. */
const others: Shots = {
  /** Explains what the opening of a radiator valve says about the room. */
  ChartInterpretationScreen: ({ open }) => open('ChartInterpretationScreen'),
  /** Explains how an old phone can serve as a camera. */
  BindCameraGuidScreen: ({ open }) => open('BindCameraGuidScreen'),
  EditNameScreen: ({ open }) =>
    open('EditNameScreen', { defaultValue: 'Kettle', navOptions: { onRightComponentPress: doNothing } }),
  PrivacyAndPolicyScreen: ({ open }) => open('PrivacyAndPolicyScreen', { title: 'Privacy', contentText: 'None' }),
  TypeSelectScreen: ({ open }) => open('TypeSelectScreen', { title: 'Kind', options: [{ title: 'Fault' }] }),
  SelectDateScreen: ({ open }) => open('SelectDateScreen', { currentMonth: 1, chartsObj: {}, callBack: doNothing }),
  ScrollPickerScreen: ({ open }) =>
    open('ScrollPickerScreen', { pickerProps: { list: [['1', '2']], value: [1] }, _onHeaderRight: doNothing }),
  ArrayPickerScreen: ({ open }) => open('ArrayPickerScreen', { options: [{ name: 'One' }], onSubmitData: doNothing }),
  /** Chooses a channel, as each has stored lights of its own. */
  SelectOutletStudyScreen: ({ open }) =>
    open('SelectOutletStudyScreen', { thing: ofType(135), nextScreen: 'PickLightSceneScreen' }),
  /** Lists what a device has done, by time. */
  TimeLineScreen: ({ open }) =>
    open('TimeLineScreen', {
      title: 'History',
      thing: ofType(1),
      pagingUtil: PagingUtil,
      getHistoryMethod: async () => ({ error: 0, data: { histories: [{ opsTime: Date.now() }] } }),
    }),
  /** Sets a scene’s condition for a sensor’s reading. */
  SensorPickerScreen: ({ open }) => open('SensorPickerScreen', { title: 'Comfort', picker: null }),

  /** Edits one limit at which a device turns itself off. */
  ZfeM8OverloadInputScreen: ({ open }) =>
    open('ZfeM8OverloadInputScreen', {
      name: 'Power',
      unit: 'W',
      value: 1000,
      inputRange: { min: 10, max: 240_000 },
      callBack: doNothing,
    } as unknown as Routes['ZfeM8OverloadInputScreen']),
  /** Chooses what a scene does with one channel of a wall switch. */
  ThermostatPickerSwitchScreen: ({ open }) =>
    open('ThermostatPickerSwitchScreen', { title: 'Left', value: 'on', onChangeSensorInfo: doNothing }),

  /** Chooses one of the scenes that the user has composed for an LED strip. */
  ColorMoreScenePickerComponentPage: ({ open }) =>
    open('ColorMoreScenePickerComponentPage', { value: {}, callBack: doNothing, thing: ofType(173) }),
  /** Edits a preset that is stored in a Bluetooth lamp. */
  SelfDevSceneActionScreen: ({ open }) =>
    open('SelfDevSceneActionScreen', { thing: ofType(148), item: { index: 0, text: 'Sunrise' } }),
  BlueToothLightChooseModeOrSceneScreen: ({ open }) =>
    open('BlueToothLightChooseModeOrSceneScreen', {
      source: entries,
      isScene: true,
      getTitle: () => 'Scene',
      onPressSave: doNothing,
    }),
  /** Edits the light that a Bluetooth lamp has after a power cut. */
  StartUpDiyScreen: ({ open }) =>
    open('StartUpDiyScreen', { thing: ofType(183), startupDiy: {}, saveDIYData: doNothing }),
  LightBeltModeScreen: ({ open }) =>
    open('LightBeltModeScreen', {
      thing: ofType(33),
      initMode: 1,
      getListData: () => [],
      onChangeMode: async () => true,
    }),
  WhiteLightTimerActionScreen: editLight(104, partnerForms, 'white'),
  ColorLightTimerActionScreen: editLight(104, partnerForms, 'color'),
  LightSceneTimerActionScreen: editLight(104, partnerForms, 'scene'),
  /** Chooses a dimmer’s scene for a timer. */
  KestaTimerChooseSceneScreen: editLight(136, colorForms, 'scene'),
  PhilipSceneEditScreen: ({ open }) => open('PhilipSceneEditScreen', { thing: ofType(104), ltype: 'read' }),
  PartnerSceneEditScreen: ({ open }) => open('PartnerSceneEditScreen', { thing: ofType(198), ltype: 'read' }),
  /** Names or deletes a group of lamps that follow music. */
  RhythmLiveEditSetScreen: ({ open }) => open('RhythmLiveEditSetScreen', { submitCallback: async () => true }),

  /** Chooses whether automatic control follows temperature or humidity. */
  ControlTypeScreen: ({ open }) =>
    open('ControlTypeScreen', {
      AutoMode: new AutoMode(),
      thing: ofType(181),
      temperatureSensorError: false,
      humiditySensorError: false,
    }),
  /** Chooses how a switch is left when the time of a rule ends. */
  FinalStateOfRelayScreen: ({ open }) =>
    open('FinalStateOfRelayScreen', { AutoMode: new AutoMode(), thing: ofType(181) }),
  /** Chooses whether a scene changes the lamp or the fan. */
  FanLightOptionScreen: ({ open }) =>
    open('FanLightOptionScreen', {
      title: 'Fan',
      disable: false,
      option: [{ name: 'On', index: 'on', isSelect: false }],
    }),

  /** Chooses one setting of a doorbell’s accessory, such as the volume. */
  DoorbellHostSettingOptionScreen: ({ open }) =>
    open('DoorbellHostSettingOptionScreen', {
      thing: ofType(233),
      data: getAccessory(),
      key: 'volume',
      callback: doNothing,
    }),
  /** Edits the name of a doorbell’s accessory. */
  EditAttachmentNameScreen: ({ open }) =>
    open('EditAttachmentNameScreen', { thing: ofType(233), data: getAccessory() }),
  /** Chooses what starts a doorbell’s scene, such as leaving home. */
  DoorbellOperationScreen: ({ open }) =>
    open('DoorbellOperationScreen', {
      type: 2,
      key: 'awayFromHome',
      isAdd: true,
      onSubmitData: doNothing,
      onRightComponentPress: doNothing,
    }),

  ConfigureSceneGroupScreen: ({ open }) => open('ConfigureSceneGroupScreen', { thing: ofType(195), id: 1 }),
  /** Moves scenes to another page of a panel. */
  SceneMoveScreen: ({ open }) => open('SceneMoveScreen', { thing: ofType(195), id: 1 }),
  /** Edits the name and picture of a scene panel’s button. */
  SceneDetailEditingScreen: ({ open }) => open('SceneDetailEditingScreen', { thing: ofType(172), index: 1 }),
  /** Chooses the devices that a panel’s new thermostat switches. */
  TemAndHumOperateScreen: ({ open }) =>
    open('TemAndHumOperateScreen', {
      thing: ofType(195),
      sourceInfo: { deviceid: ofType(1770).deviceid, name: 'Office', precision: 1, type: 'heat' },
      routeKey: '',
      touched: new Map(),
      onTouched: doNothing,
    }),
  /** Sets how a panel’s siren sounds. */
  MiravoProAlarmRemindScreen: ({ open }) =>
    open('MiravoProAlarmRemindScreen', { thing: ofType(195), alarmInfo: { volume: 60, duration: 90 } }),
  /** Asks whether a thermostat’s device heats or cools. */
  SelectTemperatureMode: ({ open }) =>
    open('SelectTemperatureMode', { thing: ofType(133), task: heater, routKey: '' } as never),

  /** Plays a recording of an old phone that serves as a camera. */
  PhoneCameraVideoPlayerScreen: ({ open }) => open('PhoneCameraVideoPlayerScreen', { deviceEntity: ofType(65) }),
  /** Shows an infrared remote. */
  Uiid88_Sub_Infrared_DetailScreen: ({ open, thing }) =>
    open('Uiid88_Sub_Infrared_DetailScreen', { thing: thing('Den television') }),
  /** Chooses the key of a radio remote that makes a camera record. */
  RfTriggerChooseScreen: ({ open }) =>
    open('RfTriggerChooseScreen', { buttonName: [{ 0: 'Up' }], triggerDate: {}, callBack: doNothing }),
  RenameRemoteScreen: ({ open }) =>
    open('RenameRemoteScreen', { defaultName: 'Remote', _saveCallback: async () => true }),

  RegisterResetSelectCountryScreen: ({ open }) => open('RegisterResetSelectCountryScreen', code),
  RegisterResetInputScreen: ({ open }) => open('RegisterResetInputScreen', code),
  RegisterResetVerifyCodeScreen: ({ open }) => open('RegisterResetVerifyCodeScreen', { ...code, title: 'Register' }),
  SelectCountryCodeScreen: ({ open }) => open('SelectCountryCodeScreen', { onSelectCountryCode: doNothing }),
  UserCenterFAQScreen: ({ open }) => open('UserCenterFAQScreen', { faqCMS: { qa: [] }, title: 'Help' }),
  UserCenterBindEmailAccountScreen: ({ open }) =>
    open('UserCenterBindEmailAccountScreen', {
      operateType: 'bind_email',
      account: '',
      isChangeCurrentBindAccount: false,
    }),
  UserCenterBindEmailVerifyCodeScreen: ({ open }) =>
    open('UserCenterBindEmailVerifyCodeScreen', {
      ...code,
      operateType: 'bind_email',
      title: 'E-mail',
      isChangeCurrentBindAccount: false,
    }),
  UserCenterChangeBindEmailAccountScreen: ({ open }) =>
    open('UserCenterChangeBindEmailAccountScreen', { operateType: 'bind_email', account: code.account }),
  UserCenterVerifyCodeScreen: ({ open }) => open('UserCenterVerifyCodeScreen', { ...code, operateType: 'logout' }),
  /** Turns a guest’s account into a full one, after a verification code. */
  PerfectUserInfoVerifyCodeScreen: ({ open }) =>
    open('PerfectUserInfoVerifyCodeScreen', { ...code, title: 'Register' }),
  /** Asks for the present unlock pattern before it is changed. */
  checkGestureScreen: ({ open }) => open('checkGestureScreen', { turnsOff: true }),

  FastPairingChooseWifiScreen: ({ open }) => open('FastPairingChooseWifiScreen', { pairType: 8 }),
  /** Joins the network of a new device, and adds the device. */
  ApPairingScreen: ({ open }) => open('ApPairingScreen', { pairInfo }),
  PairErrorFaqScreen: ({ open }) => open('PairErrorFaqScreen', { FaqItem: { questionType: 'Help', question: [] } }),
  BlueToothChooseWifiScreen: ({ open }) => open('BlueToothChooseWifiScreen', { pairType: 7 }),
  BlueToothPairingScreen: ({ open }) => open('BlueToothPairingScreen', { pairType: 7 }),
  MatterSubDeviceRenameScreen: ({ open, thing }) =>
    open('MatterSubDeviceRenameScreen', { deviceid: thing('Color lamp').deviceid, defaultName: 'Lamp' }),
  AllDeviceIntroduceScreen: ({ open }) =>
    open('AllDeviceIntroduceScreen', { deviceItem: getCategories().find(({ steps }) => steps)! }),
  /** Adds an infrared blaster. */
  YkInfraredPairingScreen: ({ open }) => open('YkInfraredPairingScreen', { pairInfo }),
  /** Lists a partner’s cameras that were found. */
  ChooseMeariDeviceScreen: ({ open }) =>
    open('ChooseMeariDeviceScreen', { search: { run: { askToQuit: doNothing }, cameras: [{ sn: '1' }] } } as never),
  MatterSubDeviceManagerScreen: ({ open, thing }) =>
    open('MatterSubDeviceManagerScreen', { deviceList: [thing('Color lamp')] }),

  ModifyNameScreen: ({ open }) =>
    open('ModifyNameScreen', { name: 'Kettle', title: 'Name', onUserInputChange: doNothing }),
  PairShowIconTypeScreen: ({ open }) =>
    open('PairShowIconTypeScreen', {
      thing: ofType(6),
      supportIconTypeArr: { uiid: 1, iconTypes: [2, 4, 10] },
      setValue: doNothing,
      type: 'singleChannel',
    }),
  PairShowIconTypesSelectChannelScreen: ({ open }) =>
    open('PairShowIconTypesSelectChannelScreen', { thing: ofType(9), type: 'mutileChannel' }),
  /** Chooses the sides on which a wall switch’s status light shines. */
  LightPositionScreen: ({ open }) => open('LightPositionScreen', { effects: {}, saveCallback: doNothing }),

  TimeAndOperationPickerScreen({ open, thing }) {
    const deviceEntity = thing('Porch light')
    const timer = TimerManager.getTimingTimers(deviceEntity)[0]!
    const action = { timer, operation: timer.operation, deviceEntity, onSubmitTime: doNothing }
    open('TimeAndOperationPickerScreen', { ...getSpanParams(600), ...action })
  },
  DurationTimerPairStartTimerScreen: ({ open }) => open('DurationTimerPairStartTimerScreen', { date: new Date() }),
  ActionChooseOneScreen: ({ open }) => open('ActionChooseOneScreen', { _actionSelectCallBack: doNothing }),
  DurationTypeChooseScreen: ({ open }) => open('DurationTypeChooseScreen', { _typeCallback: doNothing }),
  OutletChooseScreen: ({ open }) =>
    open('OutletChooseScreen', {
      operation: { outlet: 0, toTimerDo: () => ({}) },
      deviceEntity: ofType(9),
      _outletCallback: doNothing,
    }),
  SceneValuePickerScreen: ({ open }) =>
    open('SceneValuePickerScreen', {
      title: 'Temperature',
      list: [1, 2],
      value: [0],
      uiid: 1770,
      type: 'temperature',
      onPressSave: doNothing,
    }),

  async ViewSharedDeviceScreen({ open }) {
    await DeviceShareStore.read()
    const lent = DeviceShareStore.allDeviceList.find(({ shareToUsers }) => shareToUsers?.length)!
    open('ViewSharedDeviceScreen', { shareInfoItem: lent.shareToUsers![0]! })
  },
  /** Asks whether Huawei’s app may use the account. */
  HuaWeiFlipAuthScreen: ({ open }) => open('HuaWeiFlipAuthScreen', { huaweiAppFlipData: {} }),
  AlexaAccountLinkingAuthScreen: ({ open }) => open('AlexaAccountLinkingAuthScreen', { alexaAccountLinkingData: {} }),

  PairWebView: ({ open }) => open('PairWebView', { webUrl }),
  FeedbackDeviceListScreen: ({ open }) => open('FeedbackDeviceListScreen', { submitSelectedDevice: doNothing }),
  FeedbackChatScreen: ({ open }) =>
    open('FeedbackChatScreen', {
      item: { id: 1, subject: 'The lamp blinks', description: '', status: 'REPLIED', updateTime: Date.now() },
    }),
  ImageViewerScreen: ({ open }) => open('ImageViewerScreen', { images: ['/content/picture/alexa.svg'] }),
}

/** Opens each of these pages with example params, by its route. */
export const examples: Shots = {
  ...others,
  ...Object.fromEntries(Object.keys(withThing).map((route) => [route, forThing(route as ThingRoute)])),
}

/** Further names of pages, each with the name that has an example. */
export const twins: { [R in keyof Routes]?: keyof Routes } = {
  RoomListManageScreen: 'RoomManageScreen',
  HomeCreateRoomManageScreen: 'RoomManageScreen',
  MoveDeviceScreen: 'RoomManageScreen',
  HomeProfileEditScreen: 'HomeEditScreen',
  ShareHomeSettingScreen: 'HomeChooseRoleScreen',
  ShareHomeInputScreen: 'ShareHomeScreen',
  ShareDevicesFinallyScreen: 'DevicesShareScreen',
  UserCenterSubFAQScreen: 'UserCenterFAQScreen',
  WebViewScreen: 'PairWebView',
  FaqWebView: 'PairWebView',
  DIYPowerOnOffScreen: 'StartUpDiyScreen',
  DIYPowerOnOffScreen184: 'StartUpDiyScreen',
  BluetoothLightSceneScreen: 'QJBluetoothLightSceneScreen',
  NewFeedBackPairScreen: 'NewFeedBackScreen',
  M8NypqUnSelectWorkModeScreen: 'M8UnSelectWorkModeScreen',
  ChooseTempScreen: 'DeviceSettingScreen',
  SlowStartTimeScreen: 'DeviceSettingScreen',
  ShareInfoPairManagerScreen: 'ShareInfoManagerScreen',
  SelectCountryCodePairScreen: 'SelectCountryCodeScreen',
  AndroidQApPairing: 'ApPairingScreen',
  NewAndroidQApPairing: 'ApPairingScreen',
  IOSApPairingScreen: 'ApPairingScreen',
  IotAndroidQApPairing: 'ApPairingScreen',
  IotCameraApPairingScreen: 'ApPairingScreen',
  PairAccountLinkingStatusScreen: 'AccountLinkingStatusScreen',
  PairBindGoogleAppFlipScreen: 'BindGoogleAppFlipScreen',
  FeedbackPairDeviceListScreen: 'FeedbackDeviceListScreen',
}
