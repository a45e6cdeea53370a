/*
 * Supplies two texts for the music bulb and adds their keys to the app's text type. Each entry is
 * a list by position: English, Chinese, Arabic, so a translation must keep its place.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  MICROPHONE_PERMISSION: [
    'The lamp follows the sound around your phone. Allow the app to use the microphone in your phone’s settings.',
    '灯光会跟随手机听到的声音变化，请在手机设置中允许应用使用麦克风。',
    'يتبع المصباح الصوت الذي يسمعه هاتفك. اسمح للتطبيق باستخدام الميكروفون من إعدادات الهاتف.',
  ],
  PARTNER_ACTION_TIP: [
    'The lamp doesn’t change now. It switches to this light when the time comes.',
    '灯具现在保持不变，到时会以此灯光亮起。',
    'يبقى المصباح كما هو الآن، ويضيء هكذا عندما يحين الوقت.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
