/*
 * Describes a fan as plain data, which is written as JSON into the plug-in's archive and read by
 * the fan's page. `functions` defines what the fan can do, and the lists for scenes, conditions
 * and status refer to those entries by `key`. Each `nameKey` is looked up in `localization`, so a
 * new function or option needs its name in English, Chinese and Arabic. Option keys made from an
 * object are text, even if written as numbers: `workMode` has '0' and '1', and the rules that
 * switch `targetTemp` on and off must compare with those texts.
 */
import type { FunctionEntry, FunctionModel } from '../../src/things/plugins/functions/model'

/** The type of a simulated fan. The app knows it only by the description below, which it loads with a plug-in. */
export const fanType = 9101

/** Describes a function with a few options. */
const createChoice = (
  key: string,
  nameKey: string,
  options: Record<string, string>,
  defaultValue: string,
): FunctionEntry => ({
  key,
  type: 'enum',
  nameKey,
  optionArray: Object.entries(options).map(([option, name]) => ({ key: option, nameKey: name })),
  defaultValue,
})
/**
 * Shared by the target and the measured temperature, so that the two can't differ in unit or
 * factor. It is spread into each entry among the entry's own keys. A key added here would replace
 * one of the same name written before the spread, such as `step`, but would itself be replaced by
 * one written after it, such as `defaultValue`.
 */
const celsius = { multiple: 10, unit: '℃' }

/** Describes a device type that the app doesn't know, with a function of each kind. */
export const fanModel: FunctionModel = {
  version: '1.0.0',
  size: 1,
  thingCategory: 'fan',
  communicatePriority: ['wifi'],
  requestPriority: { wifi: 10 },
  functions: [
    {
      key: 'switch',
      type: 'boolean',
      nameKey: 'POWER',
      optionArray: [
        { key: true, nameKey: 'ON' },
        { key: false, nameKey: 'OFF' },
      ],
      defaultValue: false,
    },
    { key: 'level', type: 'number', nameKey: 'LEVEL', min: 1, max: 5, step: 1, defaultValue: 1 },
    createChoice('mode', 'MODE', { steady: 'STEADY', breeze: 'BREEZE' }, 'steady'),
    createChoice('workMode', 'WORK_MODE', { 0: 'BY_HAND', 1: 'BY_ITSELF' }, '1'),
    { key: 'targetTemp', type: 'number', nameKey: 'TARGET', min: 4, max: 35, step: 0.5, ...celsius, defaultValue: 25 },
    { key: 'temperature', type: 'number', nameKey: 'TEMPERATURE', min: 0, max: 50, step: 0.1, ...celsius },
    { key: 'rinse', type: 'event', nameKey: 'RINSE', value: true, extra: { ASYNC: 102 } },
    { key: 'glow', type: 'color', nameKey: 'GLOW' },
    { key: 'sound', type: 'switch', nameKey: 'SOUND' },
    { key: 'sockets', type: 'switches', nameKey: 'SOCKETS' },
  ],
  funcsForSceneTask: {
    functions: ['switch', 'workMode', 'targetTemp', 'mode', 'rinse', 'glow', 'sound', 'sockets'],
    rules: [
      { function: 'workMode', predicate: '1', disabledFunctions: ['targetTemp'] },
      { function: 'workMode', predicate: '0', enabledFunctions: ['targetTemp'] },
    ],
    needExtraParams: true,
  },
  funcsForSceneCondition: { functions: ['switch', 'workMode', 'temperature', 'sound', 'sockets'], rules: [] },
  moreFuncs: [{ key: 'switch', interactiveType: 'control' }],
  statusFuncs: { functions: ['switch', 'mode'], showOnListItem: true, showOnPalaceItem: true },
  localization: {
    en: {
      POWER: 'Power',
      LEVEL: 'Level',
      MODE: 'Mode',
      ON: 'On',
      OFF: 'Off',
      STEADY: 'Steady',
      BREEZE: 'Breeze',
      WORK_MODE: 'Work mode',
      BY_HAND: 'Manual',
      BY_ITSELF: 'Automatic',
      TARGET: 'Target temperature',
      TEMPERATURE: 'Temperature',
      RINSE: 'Clean the filter',
      GLOW: 'Glow',
      SOUND: 'Sounds',
      SOCKETS: 'Sockets',
    },
    zh: {
      POWER: '电源',
      LEVEL: '风速',
      MODE: '模式',
      ON: '打开',
      OFF: '关闭',
      STEADY: '平稳',
      BREEZE: '微风',
      WORK_MODE: '工作模式',
      BY_HAND: '手动',
      BY_ITSELF: '自动',
      TARGET: '目标温度',
      TEMPERATURE: '温度',
      RINSE: '清洗滤网',
      GLOW: '氛围灯',
      SOUND: '提示音',
      SOCKETS: '插口',
    },
    ar: {
      POWER: 'الطاقة',
      LEVEL: 'المستوى',
      MODE: 'الوضع',
      ON: 'تشغيل',
      OFF: 'إيقاف',
      STEADY: 'ثابت',
      BREEZE: 'نسيم',
      WORK_MODE: 'وضع العمل',
      BY_HAND: 'يدوي',
      BY_ITSELF: 'تلقائي',
      TARGET: 'درجة الحرارة المستهدفة',
      TEMPERATURE: 'درجة الحرارة',
      RINSE: 'تنظيف المرشح',
      GLOW: 'التوهج',
      SOUND: 'الأصوات',
      SOCKETS: 'المقابس',
    },
  },
}
