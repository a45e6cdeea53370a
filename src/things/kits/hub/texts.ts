/*
 * Holds the English, Chinese and Arabic lines that count a hub's devices; `{{count}}` must stay in
 * each translation, as callers pass the number separately.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  ADDED_DEVICES: ['Devices: {{count}}', '设备：{{count}}', 'الأجهزة: {{count}}'],
  ONLINE_DEVICES: ['Online: {{count}}', '在线：{{count}}', 'المتصلة: {{count}}'],
  NONE_ONLINE: ['None online', '均不在线', 'لا شيء متصل'],
  NO_SUB_DEVICES: ['No devices here yet', '还没有子设备', 'لا توجد أجهزة هنا بعد'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
