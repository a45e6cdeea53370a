import type { TextsOf, TextTable } from '../../../core/module'

/** What appliances for air and water have in common. */
const texts = {
  FAULT_CODE: ['Fault code', '故障代码', 'رمز العطل'],
  AIR_CONDITION_FAN_SPEED: ['Fan speed', '风速', 'سرعة المروحة'],
  AIR_CONDITION_SWING: ['Swing', '摆风', 'التأرجح'],
  AIR_MODE_COOL: ['Cool', '制冷', 'تبريد'], // what an air conditioner does
  AIR_MODE_HEAT: ['Heat', '制热', 'تدفئة'],
  AIR_MODE_DRY: ['Dry', '除湿', 'تجفيف'],
  AIR_MODE_FAN: ['Fan', '送风', 'تهوية'], // only blows air
  AIR_MODE_AUTO: ['Auto', '自动', 'تلقائي'],
  FAN_MODEL_SLEEP: ['Sleep', '睡眠', 'النوم'],
  GEAR_LOW: ['Low', '低', 'منخفض'],
  GEAR_MIDDLE: ['Medium', '中', 'متوسط'],
  GEAR_HIGH: ['High', '高', 'مرتفع'],
  FAN: ['Fan', '风扇', 'المروحة'],
  CURRENT_TEMPERATURE: ['Room', '当前温度', 'حرارة الغرفة'], // the temperature in the room
  SET_TEMPERATURE: ['Target temperature', '设定温度', 'الحرارة المضبوطة'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
