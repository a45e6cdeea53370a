import type { FunctionModel } from '../../src/things/plugins/functions/model'

export const fanType = 9101

/** A device type that the app has never heard of describes itself. */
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
    {
      key: 'mode',
      type: 'enum',
      nameKey: 'MODE',
      optionArray: [
        { key: 'steady', nameKey: 'STEADY' },
        { key: 'breeze', nameKey: 'BREEZE' },
      ],
      defaultValue: 'steady',
    },
  ],
  moreFuncs: [{ key: 'switch', interactiveType: 'control' }],
  statusFuncs: { functions: ['switch', 'mode'], showOnListItem: true, showOnPalaceItem: true },
  localization: {
    en: { POWER: 'Power', LEVEL: 'Level', MODE: 'Mode', ON: 'ON', OFF: 'OFF', STEADY: 'Steady', BREEZE: 'Breeze' },
    zh: { POWER: '电源', LEVEL: '风速', MODE: '模式', ON: '打开', OFF: '关闭', STEADY: '平稳', BREEZE: '微风' },
    ar: { POWER: 'الطاقة', LEVEL: 'المستوى', MODE: 'الوضع', ON: 'تشغيل', OFF: 'إيقاف', STEADY: 'ثابت', BREEZE: 'نسيم' },
  },
}
