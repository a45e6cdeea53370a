import type { FunctionModel, FunctionRule } from './model'
import { amount, choice, controls, deviceIcon, option, yesNo } from './modelParts'

const startup = { on: 'START_UP_ON', off: 'START_UP_OFF', stay: 'START_UP_STAY' }
const clears = (key: string, predicate: unknown, other: string): FunctionRule => ({
  function: key,
  predicate,
  changedFunctions: [{ function: other, value: null }],
})

/** Models of types for which the app has pages of its own. */
export const fanLight: FunctionModel = {
  thingCategory: '',
  communicatePriority: ['wifi'],
  customScene: false,
  functions: [
    choice('speedRange', 'SPEED_RANGE_NAME', { 3: 'SPEED_RANGE_3', 6: 'SPEED_RANGE_6' }),
    yesNo('fSwitch', 'FAN_SWITCH_NAME'),
    yesNo('lSwitch', 'LIGHT_SWITCH_NAME'),
    {
      ...choice('speed', 'SPEED_NAME', { 1: 'SPEED_1', 2: 'SPEED_2', 3: 'SPEED_3' }, '1'),
      extra: { mode: 'manual' },
    },
    choice('mode', 'MODE_NAME', { comfort: 'COMFORT_MODE', nature: 'NATURE_MODE' }, 'comfort'),
    choice('fStartup', 'FSTARTUP_NAME', startup, 'on'),
    choice('lStartup', 'LSTARTUP_NAME', startup, 'on'),
  ],
  funcsForSceneCondition: { functions: ['fSwitch', 'lSwitch'], rules: [] },
  funcsForSceneTask: {
    functions: ['lSwitch', 'fSwitch', 'mode', 'speed'],
    requiredFunctions: ['fSwitch'],
    rules: [
      { function: 'fSwitch', predicate: false, disabledFunctions: ['mode', 'speed'] },
      { function: 'fSwitch', predicate: null, disabledFunctions: ['mode', 'speed'] },
      { function: 'fSwitch', predicate: true, requiredOneFunctions: ['speed', 'mode'] },
      ...['comfort', 'nature'].map((mode) => clears('mode', mode, 'speed')),
      ...['1', '2', '3'].map((speed) => clears('speed', speed, 'mode')),
    ],
  },
  funcsForSetting: ['fStartup', 'lStartup'],
  moreFuncs: controls('fSwitch', 'lSwitch'),
  statusFuncs: { functions: ['fSwitch', 'lSwitch'] },
  localization: {
    zh: {
      FAN_SWITCH_NAME: '风扇开关',
      LIGHT_SWITCH_NAME: '灯开关',
      SPEED_RANGE_NAME: '风扇档位',
      SPEED_RANGE_3: '3档',
      SPEED_RANGE_6: '6档',
      SWITCH_ON: '打开',
      SWITCH_OFF: '关闭',
      SPEED_1: '1档',
      SPEED_2: '2档',
      SPEED_3: '3档',
      MODE_NAME: '模式',
      COMFORT_MODE: '舒适',
      NATURE_MODE: '自然',
      FSTARTUP_NAME: '风扇通电反应',
      LSTARTUP_NAME: '灯通电反应',
      START_UP_ON: '上电开',
      START_UP_OFF: '上电关',
      START_UP_STAY: '上电保持',
      SPEED_NAME: '风速',
    },
    en: {
      FAN_SWITCH_NAME: 'Fan',
      LIGHT_SWITCH_NAME: 'Light',
      SPEED_RANGE_NAME: 'Speed',
      SPEED_RANGE_3: '3',
      SPEED_RANGE_6: '6',
      SWITCH_ON: 'On',
      SWITCH_OFF: 'Off',
      SPEED_1: 'Speed 1',
      SPEED_2: 'Speed 2',
      SPEED_3: 'Speed 3',
      MODE_NAME: 'Mode',
      COMFORT_MODE: 'Fresh',
      NATURE_MODE: 'Nature',
      FSTARTUP_NAME: '风扇通电反应',
      LSTARTUP_NAME: '灯通电反应',
      START_UP_ON: '上电开',
      START_UP_OFF: '上电关',
      START_UP_STAY: '上电保持',
      SPEED_NAME: 'Speed',
    },
    ar: {
      FAN_SWITCH_NAME: 'المروحة',
      LIGHT_SWITCH_NAME: 'الإضاءة',
      SWITCH_ON: 'تشغيل',
      SWITCH_OFF: 'إيقاف',
      SPEED_1: 'السرعة 1',
      SPEED_2: 'السرعة 2',
      SPEED_3: 'السرعة 3',
      MODE_NAME: 'الوضع',
      COMFORT_MODE: 'نسيم لطيف',
      NATURE_MODE: 'نسيم طبيعي',
      SPEED_NAME: 'السرعة',
    },
  },
}

const noIcon = { normalIconKey: '', darkIconKey: '' }
const celsius = { multiple: 10, unit: '℃', icon: noIcon }
export const radiator: FunctionModel = {
  version: '1.0.0',
  minAppVersion: '4.32.0',
  icon: deviceIcon,
  communicatePriority: ['zigbee'],
  functions: [
    {
      ...choice('workMode', 'WORK_MODE', {}, '1'),
      optionArray: ['2', '1', '0'].map((mode) => option(mode, `WORK_MODE_${mode}`)),
    },
    choice('workState', 'WORK_STATE', { 0: 'WORK_STATE_0', 1: 'WORK_STATE_1' }, '1'),
    amount('manTargetTemp', 'MANUAL_TARGET_TEMP', { min: 4, max: 35, step: 0.5, ...celsius, defaultValue: 25 }),
    amount('temperature', 'CURRENT_TEMP', { min: 0, max: 50, step: 0.1, ...celsius, defaultValue: 20 }),
  ],
  statusFuncs: { functions: ['workState'], showOnListItem: true, showOnPalaceItem: true, hiddenWhenInGroup: true },
  moreFuncs: controls('workMode'),
  funcsForSceneTask: {
    functions: ['workMode', 'manTargetTemp'],
    requireFunctions: ['workMode'],
    rules: [
      ...['1', null, '2'].map((predicate) => ({
        function: 'workMode',
        predicate,
        disabledFunctions: ['manTargetTemp'],
      })),
      {
        function: 'workMode',
        predicate: '0',
        enabledFunctions: ['manTargetTemp'],
        requireFunctions: ['manTargetTemp'],
      },
    ],
  },
  funcsForSceneCondition: { functions: ['workState', 'temperature'], rules: [] },
  localization: {
    zh: {
      WORK_MODE_0: '手动',
      WORK_MODE_1: '关闭(防霜冻)',
      WORK_MODE_2: '自动',
      MANUAL_TARGET_TEMP: '温度',
      WORK_STATE: '状态',
      WORK_STATE_0: '保温中',
      WORK_STATE_1: '加热中',
      WORK_MODE: '工作模式',
      CURRENT_TEMP: '当前温度',
    },
    en: {
      WORK_MODE_0: 'Manual',
      WORK_MODE_1: 'Off (frost protection)',
      WORK_MODE_2: 'Auto',
      MANUAL_TARGET_TEMP: 'Temp',
      WORK_STATE: 'Status',
      WORK_STATE_0: 'Off',
      WORK_STATE_1: 'Heating',
      WORK_MODE: 'Working Mode',
      CURRENT_TEMP: 'Temp',
    },
  },
}
