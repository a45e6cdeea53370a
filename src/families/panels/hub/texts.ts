/*
 * Wording for the hub pages in English, Chinese and Arabic, in that order; the Matter bridge's
 * page takes its hint from here too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  HUB_LIGHT: ['Light', '指示灯', 'الضوء'], // a lamp
  HUB_TONE: ['Alert sound', '提示音', 'نغمة التنبيه'],
  MATTER_BRIDGE_EMPTY: [
    'Add devices in the app from the bridge’s manufacturer. They appear here.',
    '请在桥接器厂商的应用中添加设备，添加后会显示在这里。',
    'أضف الأجهزة في تطبيق الشركة المصنّعة للجسر، وستظهر هنا.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
