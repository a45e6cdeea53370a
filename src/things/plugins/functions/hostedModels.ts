/*
 * Describes two device types as plain data: what their functions accept, and which of them scenes,
 * settings and status displays use. The lists and rules refer to functions by key, so a renamed
 * key has to change in each of them. In the fan's scene actions, a switch that is false or null
 * disables `mode` and `speed`, and true asks for one of the two. Choosing either clears the other
 * by setting it to null, and as no rule reacts to a null mode or speed, the clearing ends there.
 */
import type { FunctionModel, FunctionRule } from './model'
import { amount, choice, controls, deviceIcon, option, yesNo } from './modelParts'

/**
 * Shared by the start-up functions of the fan and the lamp. The values are name keys that
 * `fanLight` has in its `localization` but not in its `texts`, so `getLabel` doesn't take them
 * from the app's own texts.
 */
const startup = { on: 'START_UP_ON', off: 'START_UP_OFF', stay: 'START_UP_STAY' }
/** A rule: if the function `key` gets the value `predicate`, the `other` one is cleared. */
const clears = (key: string, predicate: unknown, other: string): FunctionRule => ({
  function: key,
  predicate,
  changedFunctions: [{ function: other, value: null }],
})

// The cloud lists these two device types among the plug-ins, but the app has pages of its own for them.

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
    needExtraParams: true,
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
  texts: {
    FAN_SWITCH_NAME: 'Fan_switch',
    LIGHT_SWITCH_NAME: 'Lamp_switch',
    SWITCH_ON: 'ON',
    SWITCH_OFF: 'OFF',
    SPEED_NAME: 'FAN_WHICH_SPEED',
    SPEED_1: 'FAN_RANGER_FOR_ONE',
    SPEED_2: 'FAN_RANGER_FOR_TWO',
    SPEED_3: 'FAN_RANGER_FOR_THREE',
    MODE_NAME: 'FAN_WIND',
    COMFORT_MODE: 'FRESH_FOR_FAN',
    NATURE_MODE: 'NATURE_FOR_FAN',
  },
  localization: {
    zh: {
      SPEED_RANGE_NAME: '风扇档位',
      SPEED_RANGE_3: '3档',
      SPEED_RANGE_6: '6档',
      FSTARTUP_NAME: '风扇通电反应',
      LSTARTUP_NAME: '灯通电反应',
      START_UP_ON: '上电开',
      START_UP_OFF: '上电关',
      START_UP_STAY: '上电保持',
    },
  },
}

const noIcon = { normalIconKey: '', darkIconKey: '' }
/**
 * Spread into both temperatures after their `step`, so a `step` added here would replace 0.5 and
 * 0.1, while their `defaultValue` comes later and would win.
 */
const celsius = { multiple: 10, unit: '℃', icon: noIcon }
/**
 * The work modes are listed as an array because an object with the keys 2, 1 and 0 would be read
 * in ascending order. In scene actions each mode, and also null, has a rule: only '0' enables
 * `manTargetTemp`, so a new mode needs its own. Aligned to its minimum of 4 and step of 0.5, a
 * typed 21.3 becomes 21.5, as 34.6 steps round to 35.
 */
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
