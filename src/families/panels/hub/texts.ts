import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  HUB_DEVICES: ['Devices: {{count}}', '设备：{{count}}', 'الأجهزة: {{count}}'],
  HUB_EMPTY: ['No devices behind this hub yet', '该网关下还没有设备', 'لا توجد أجهزة متصلة بهذا الموزّع بعد'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
