/*
 * Builds a table of plain data that tells, for a few device types, which functions a device has
 * and where each one is offered. Functions are declared once under `functions`; the sections for
 * scenes, timers and the like refer to them by key, so a renamed key must change in each section
 * too. DynamicOperation reads the entries for defaults, labels and limits, and writes the key into
 * the cloud's params, as in `update.params.switch`. Two of the models are imported ready-made, the
 * others are put together here.
 */
import { fanLight, radiator } from './hostedModels'
import type { FunctionEntry, FunctionModel } from './model'
import { amount, choice, controls, deviceIcon, option, yesNo } from './modelParts'

/**
 * Goes into the `extra` of a function. DynamicOperation adds `extra` to an action's params only if
 * the section `funcsForSceneTask` sets `needExtraParams`, so a restart is stored as `{ restart:
 * true, ASYNC: 102 }`. When that is read back, `restart` becomes the value and `ASYNC` is kept in
 * `extraParams`.
 */
const withAnswer = { ASYNC: 102 }
/** A function that happens once, such as a restart. */
const event = (key: string): FunctionEntry => ({
  key,
  type: 'event',
  nameKey: key,
  value: true,
  extra: { [key]: true, ...withAnswer },
})
/**
 * Actions offer four functions and none is required, so a new action starts with nothing chosen.
 * The condition has `switch` alone, and an only function may start with its default value. `wake`
 * has the single option `true`, which is therefore also its default, and it has no `extra`: its
 * action sends just `{ wake: true }`.
 */
const powerController: FunctionModel = {
  version: '1.0.0',
  size: 1,
  communicatePriority: ['wifi'],
  requestPriority: { wifi: 15 },
  icon: deviceIcon,
  customScene: true,
  functions: [
    { ...yesNo('switch', 'power', 'switchOn', 'switchOff'), extra: withAnswer },
    event('forceShutdown'),
    event('restart'),
    yesNo('childLock', 'childLock', 'openText', 'closeText'),
    { key: 'wake', type: 'boolean', nameKey: 'wake', optionArray: [option(true, 'EMPTY')] },
  ],
  funcsForTimer: { functions: ['switch', 'forceShutdown', 'restart', 'wake'] },
  funcsForSceneTask: { functions: ['switch', 'forceShutdown', 'restart', 'wake'], needExtraParams: true },
  funcsForSceneCondition: { functions: ['switch'], rules: [], needExtraParams: true },
  statusFuncs: { functions: ['switch'], showOnListItem: true, showOnPalaceItem: true },
  moreFuncs: controls('switch', 'forceShutdown', 'restart', 'childLock'),
  funcsForSetting: [
    'PowerOnState',
    'OperationNotification',
    'OfflineAlert',
    'IndicatorSettingItem',
    'SwitchWIFI',
    'OperationRecord',
    'NetWorkWakeKeys',
    'KeysActionDuration',
    'SLEEPOFF',
  ],
  localization: {
    zh: {
      power: '电源',
      switchOn: '开机',
      switchOff: '关机',
      forceShutdown: '强制关机',
      restart: '重启',
      wake: '网络唤醒',
      childLock: '童锁',
      EMPTY: '',
    },
    en: {
      power: 'power',
      switchOn: 'On',
      switchOff: 'Off',
      forceShutdown: 'Shut Down',
      restart: 'Restart',
      wake: 'WakeOnLan',
      childLock: 'Child Lock',
      EMPTY: '',
    },
  },
}

/**
 * Has no scene sections. An operation built on this model as it stands starts disabled unless it
 * is given a value, and its params get no `extra`.
 */
const singleSwitch: FunctionModel = {
  thingCategory: '',
  communicatePriority: ['wifi'],
  requestPriority: { wifi: 10 },
  functions: [yesNo('switch', 'SWITCH_NAME')],
  funcsForTimer: { functions: ['switch'] },
  switchFuncs: {},
  funcsForSetting: [
    'OverloadProtection',
    'CostManage',
    'LeakageProtection',
    'TemperatureUnit',
    'childLock',
    'maintenanceLock',
    'AlarmNotification',
    'OperationNotification',
    'OfflineAlert',
    'OperationRecord',
    'IndicatorSettingItem',
    'sledOnline',
    'PowerOnState',
    'Pulse',
    'SwitchWIFI',
  ],
  localization: {
    zh: { SWITCH_ON: '打开', SWITCH_OFF: '关闭', SWITCH_NAME: '开关', SWITCH_FlIP: '反转' },
    en: { SWITCH_ON: 'On', SWITCH_OFF: 'Off', SWITCH_NAME: 'Switch', SWITCH_FlIP: 'Reverse' },
  },
}

/**
 * Shared by several functions of the curtain below, so a change here moves the limits of position,
 * battery and humidity together. Spreading it, as battery and humidity do, adds their own fields
 * without altering this object.
 */
const percent = { min: 0, max: 100, step: 1 }
/**
 * The rule applies to actions only: there, a choice of `temperature` can disable `humidity` and
 * `illumination`, while the conditions have no rules. A disabled function contributes no params
 * but isn't removed, so it can return when the choice changes. Choosing `open` as a condition
 * gives `update.params.curtainAction==open`; `curPercent` can be set by an action or a timer, but
 * isn't offered as a condition.
 */
const curtainMotor: FunctionModel = {
  thingCategory: '',
  communicatePriority: ['zigbee'],
  customScene: true,
  functions: [
    yesNo('sensorSupport', 'SENSOR_SUPPORT'),
    choice('curtainAction', 'CURTAIN_ACTION', {
      open: 'CURTAIN_OPEN',
      pause: 'CURTAIN_PAUSE',
      close: 'CURTAIN_CLOSE',
    }),
    amount('curPercent', 'CUR_PERCENT', percent),
    amount('query', 'BATTERY_QUERY'),
    amount('battery', 'BATTERY', { ...percent, defaultValue: 1 }),
    amount('temperature', 'TEMPERATURE', { min: -40, max: 80, step: 1, unit: '℃', defaultValue: 1 }),
    amount('humidity', 'HUMIDITY', { ...percent, unit: '%', defaultValue: 1 }),
    amount('illumination', 'ILLUMINATION', { min: 0, max: 10_000, step: 1, defaultValue: 1 }),
    amount('runningMode', 'RUNNING_MODE', { min: 1, max: 2, step: 1, defaultValue: 1 }),
    { ...amount('speedMax', 'SPEED_MAX', { min: 0, max: 10, step: 1 }), type: 'Number' },
    amount('speed', 'SPEED', { min: 0, max: 100, step: 0.1 }),
    choice('setLimit', 'SET_LIMIT', { upper: 'SET_LIMIT_UPPER', lower: 'SET_LIMIT_LOWER' }),
    choice('clearLimit', 'CLEAR_LIMIT', { all: 'SET_LIMIT_ALL', upper: 'SET_LIMIT_UPPER', lower: 'SET_LIMIT_LOWER' }),
    amount('limitState', 'LIMIT_STATE', { min: 0, max: 3, step: 1 }),
  ],
  funcsForSceneCondition: { functions: ['temperature', 'humidity', 'illumination', 'curtainAction'], rules: [] },
  funcsForSceneTask: {
    functions: ['temperature', 'humidity', 'illumination', 'curtainAction', 'curPercent'],
    rules: [{ function: 'temperature', predicate: false, disabledFunctions: ['humidity', 'illumination'] }],
  },
  funcsForTimer: { functions: ['curPercent'] },
  moreFuncs: controls('curtainAction'),
  funcsForSetting: [
    'OperationRecord',
    'IndicatorSettingItem',
    'RunningMode',
    'InitialSetup',
    'SceneTemplate',
    'TemperatureUnitByTags',
  ],
  localization: {
    zh: {
      SWITCH_ON: '打开',
      SWITCH_OFF: '关闭',
      TEMPERATURE: '温度',
      CURTAIN_OPEN: '打开',
      CURTAIN_CLOSE: '关闭',
      CURTAIN_PAUSE: '暂停',
      CUR_PERCENT: '百分比',
      HUMIDITY: '湿度',
      ILLUMINATION: '光照强度',
      RUNNING_MODE: '运行模式',
      CURTAIN_ACTION: '窗帘动作',
    },
    en: { SWITCH_OFF: '关闭' },
  },
}

/**
 * The function models that are part of the app. `pluginTypes` has the numbers of their types, to know them without loading
 * this.
 */
export const DynamicFunctionTemplates: Record<string, FunctionModel> = {
  uiid220: fanLight,
  uiid225: powerController,
  uiid7017: radiator,
  uiid226: singleSwitch,
  uiid7023: curtainMotor,
}
