import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  RF_BRIDGE_BUTTONNAME: ['Button', '按键', 'الزر'],
  MY_SMART_BELL: ['My doorbell', '我的门铃', 'جرس بابي'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
