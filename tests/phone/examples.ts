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
  DeviceOverloadProtectScreen: 190,
  M8OverloadDetailScreen: 126,
  LocalThingSettingScreen: 1,
  MultModifyLocalThingNameScreen: 7,
  Rhy_Light_ActionBar_Scene_Screen: 173,
  CustomizeSceneSetting: 173,
  Uiid148ModeDetailScreen: 148,
  SelfDevSceneListScreen: 148,
  EffectivePeriodListScreen: 15,
  RmtThermostatProgramScreen: 26,
  ThermostatProgramModeScreen: 1769,
  FanLightDevicePowerOnMainScreen: 34,
  SelfDevClearCodeDetailScreen: 152,
  TemperatureWithScreenUnitScreen: 7014,
  ThermostatScaleScreen: 127,
  DoorMagneticPushSettingScreen: 102,
  WifiMotionPushSettingScreen: 155,
  DefenceDelaySettingScreen: 154,
  Uiid203_SubDeviceScreen: 203,
  SceneEditingScreen: 172,
  SetAreaScreen: 172,
  ConfigureSceneScreen: 195,
  ConfigureSceneSetScreen: 195,
  ConfigureEnergyScreen: 195,
  PanelUnitScreen: 195,
  MeariAlarmListScreen: 62,
  GatewayCameraLiveScreen: 171,
  InfraredBrandScreen: 88,
  InfraredTestScreen: 88,
  InfraredSelectRcScreen: 88,
  UIID177_GDkpq_KeyHistoryScreen: 177,
  RemoteChannelScreen: 118,
  '216_TimerAndSensitiveControlScreen': 216,
  SweepingVoiceScreen: 55,
  SweepingColorScreen: 55,
  SweepingRechargeScreen: 55,
  MutileChannelRoomDevicePositionScreen: 9,
  ChooseBluetoothWIFISettingScreen: 173,
  BluetoothSwitchWiFiManualInput: 173,
  ChannelMoreSettingScreen: 66,
  BtnPilotLampScreen: 211,
  AmbientLightModelSelectScreen: 211,
  MultiInchingOpenScreen: 9,
  BleSettingDelayOperateScreen: 118,
  NewTimerListScreen: 211,
  OperateHistoryRecordByDeviceScreen: 9,
  ExternalModelSelectScreen: 126,
  AmmeterPowerStatisticsChannelSelectScreen: 130,
  TemperatureAndHumCalibrateScreen: 133,
  SingleChannelAlias_DetailScreen: 1,
  MultipleChannelAlias_DetailScreen: 9,
  MultipleChannelCapability_DetailScreen: 9,
  AutoUpdateSingleChannel_DetailScreen: 138,
  EzivzAndMeariCameraDetailScreen: 62,
  AddSubDeviceScreen: 191,
}
/** Returns the example of such a page. */
const forThing = (route: ThingRoute) => (phone: ShotPhone) =>
  phone.open(route, { thing: ofType(withThing[route]!) } as never)

const code = { operateType: 'register', account: 'new@orvane.test', countryCode: '+1' } as const
const pairInfo = {
  pairType: 2,
  ssid: 'Home',
  bssid: '',
  password: 'sunflower',
  deviceSSID: 'VELMO-1000a90b01',
  deviceIp: '10.10.7.1',
}
const webUrl = { uri: '/content/page/links' }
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

const others: Shots = {
  ChartInterpretationScreen: ({ open }) => open('ChartInterpretationScreen'),
  BindCameraGuidScreen: ({ open }) => open('BindCameraGuidScreen'),
  EditNameScreen: ({ open }) =>
    open('EditNameScreen', { defaultValue: 'Kettle', navOptions: { onRightComponentPress: doNothing } }),
  PrivacyAndPolicyScreen: ({ open }) => open('PrivacyAndPolicyScreen', { title: 'Privacy', contentText: 'None' }),
  TypeSelectScreen: ({ open }) => open('TypeSelectScreen', { title: 'Kind', options: [{ title: 'Fault' }] }),
  SelectDateScreen: ({ open }) => open('SelectDateScreen', { currentMonth: 1, chartsObj: {}, callBack: doNothing }),
  ScrollPickerScreen: ({ open }) =>
    open('ScrollPickerScreen', { pickerProps: { list: [['1', '2']], value: [1] }, _onHeaderRight: doNothing }),
  ArrayPickerScreen: ({ open }) => open('ArrayPickerScreen', { options: [{ name: 'One' }], onSubmitData: doNothing }),
  SelectOutletStudyScreen: ({ open }) =>
    open('SelectOutletStudyScreen', { thing: ofType(135), nextScreen: 'PickLightSceneScreen' }),
  TimeLineScreen: ({ open }) =>
    open('TimeLineScreen', {
      title: 'History',
      thing: ofType(1),
      pagingUtil: PagingUtil,
      getHistoryMethod: async () => ({ error: 0, data: { histories: [{ opsTime: Date.now() }] } }),
    }),
  SensorPickerScreen: ({ open }) => open('SensorPickerScreen', { title: 'Comfort', picker: null }),

  ZfeM8OverloadInputScreen: ({ open }) =>
    open('ZfeM8OverloadInputScreen', {
      name: 'Power',
      unit: 'W',
      value: 1000,
      inputRange: { min: 10, max: 240_000 },
      callBack: doNothing,
    } as unknown as Routes['ZfeM8OverloadInputScreen']),
  ThermostatPickerSwitchScreen: ({ open }) =>
    open('ThermostatPickerSwitchScreen', { title: 'Left', value: 'on', onChangeSensorInfo: doNothing }),

  ColorMoreScenePickerComponentPage: ({ open }) =>
    open('ColorMoreScenePickerComponentPage', { value: {}, callBack: doNothing, thing: ofType(173) }),
  SelfDevSceneActionScreen: ({ open }) =>
    open('SelfDevSceneActionScreen', { thing: ofType(148), item: { index: 0, text: 'Sunrise' } }),
  BlueToothLightChooseModeOrSceneScreen: ({ open }) =>
    open('BlueToothLightChooseModeOrSceneScreen', {
      source: entries,
      isScene: true,
      getTitle: () => 'Scene',
      onPressSave: doNothing,
    }),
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
  KestaTimerChooseSceneScreen: editLight(136, colorForms, 'scene'),
  PhilipSceneEditScreen: ({ open }) => open('PhilipSceneEditScreen', { thing: ofType(104), ltype: 'read' }),
  PartnerSceneEditScreen: ({ open }) => open('PartnerSceneEditScreen', { thing: ofType(198), ltype: 'read' }),
  RhythmLiveEditSetScreen: ({ open }) => open('RhythmLiveEditSetScreen', { submitCallback: async () => true }),

  ControlTypeScreen: ({ open }) =>
    open('ControlTypeScreen', {
      AutoMode: new AutoMode(),
      thing: ofType(181),
      temperatureSensorError: false,
      humiditySensorError: false,
    }),
  FinalStateOfRelayScreen: ({ open }) =>
    open('FinalStateOfRelayScreen', { AutoMode: new AutoMode(), thing: ofType(181) }),
  FanLightOptionScreen: ({ open }) =>
    open('FanLightOptionScreen', {
      title: 'Fan',
      disable: false,
      option: [{ name: 'On', index: 'on', isSelect: false }],
    }),

  DoorbellHostSettingOptionScreen: ({ open }) =>
    open('DoorbellHostSettingOptionScreen', {
      thing: ofType(233),
      data: getAccessory(),
      key: 'volume',
      callback: doNothing,
    }),
  EditAttachmentNameScreen: ({ open }) =>
    open('EditAttachmentNameScreen', { thing: ofType(233), data: getAccessory() }),
  DoorbellOperationScreen: ({ open }) =>
    open('DoorbellOperationScreen', {
      type: 2,
      key: 'awayFromHome',
      isAdd: true,
      onSubmitData: doNothing,
      onRightComponentPress: doNothing,
    }),

  ConfigureSceneGroupScreen: ({ open }) => open('ConfigureSceneGroupScreen', { thing: ofType(195), id: 1 }),
  SceneMoveScreen: ({ open }) => open('SceneMoveScreen', { thing: ofType(195), id: 1 }),
  SceneDetailEditingScreen: ({ open }) => open('SceneDetailEditingScreen', { thing: ofType(172), index: 1 }),
  TemAndHumOperateScreen: ({ open }) =>
    open('TemAndHumOperateScreen', {
      thing: ofType(195),
      sourceInfo: { deviceid: ofType(1770).deviceid, name: 'Office', precision: 1, type: 'heat' },
      routeKey: '',
      touched: new Map(),
      onTouched: doNothing,
    }),
  MiravoProAlarmRemindScreen: ({ open }) =>
    open('MiravoProAlarmRemindScreen', { thing: ofType(195), alarmInfo: { volume: 60, duration: 90 } }),
  SelectTemperatureMode: ({ open }) =>
    open('SelectTemperatureMode', { thing: ofType(133), task: heater, routKey: '', opens: false } as never),

  PhoneCameraVideoPlayerScreen: ({ open }) => open('PhoneCameraVideoPlayerScreen', { deviceEntity: ofType(65) }),
  Uiid88_Sub_Infrared_DetailScreen: ({ open, thing }) =>
    open('Uiid88_Sub_Infrared_DetailScreen', { thing: thing('Den television') }),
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
  PerfectUserInfoVerifyCodeScreen: ({ open }) =>
    open('PerfectUserInfoVerifyCodeScreen', { ...code, title: 'Register' }),
  checkGestureScreen: ({ open }) => open('checkGestureScreen', { turnsOff: true }),

  FastPairingChooseWifiScreen: ({ open }) => open('FastPairingChooseWifiScreen', { pairType: 8 }),
  ApPairingScreen: ({ open }) => open('ApPairingScreen', { pairInfo }),
  PairErrorFaqScreen: ({ open }) => open('PairErrorFaqScreen', { FaqItem: { questionType: 'Help', question: [] } }),
  BlueToothChooseWifiScreen: ({ open }) => open('BlueToothChooseWifiScreen', { pairType: 7 }),
  BlueToothPairingScreen: ({ open }) => open('BlueToothPairingScreen', { pairType: 7 }),
  MatterSubDeviceRenameScreen: ({ open, thing }) =>
    open('MatterSubDeviceRenameScreen', { deviceid: thing('Color lamp').deviceid, defaultName: 'Lamp' }),
  AllDeviceIntroduceScreen: ({ open }) =>
    open('AllDeviceIntroduceScreen', { deviceItem: getCategories().find(({ steps }) => steps)! }),
  YkInfraredPairingScreen: ({ open }) => open('YkInfraredPairingScreen', { pairInfo }),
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
