/*
 * Holds the wording for choosing a temperature unit, in English, Chinese and Arabic in that order,
 * and adds its keys to `Texts` for type checking.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  THERMOSTAT_TEMP_UNIT: ['Temperature unit', '温度单位', 'وحدة الحرارة'],
  TEMP_UNIT_NOTE: [
    'Used on the device and on its pages here.',
    '设备本身及应用中的页面均以此单位显示温度。',
    'تُستخدم على الجهاز وفي صفحاته هنا.',
  ],
  UNIT_CELSIUS: ['Celsius (℃)', '摄氏度（℃）', 'مئوية (℃)'],
  UNIT_FAHRENHEIT: ['Fahrenheit (℉)', '华氏度（℉）', 'فهرنهايت (℉)'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
