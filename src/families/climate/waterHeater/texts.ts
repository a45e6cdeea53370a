/*
 * Holds the texts for the water heater's states, remaining time and faults in English, Chinese and
 * Arabic. The page asks for the state texts by key, while fault texts are reached through the map
 * in faults.ts, which pairs each code with a key. The type declaration at the end is derived from
 * the table, so the two can't drift apart.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Only the position tells the languages apart, so each entry must keep the order English, Chinese,
 * Arabic. `{{time}}` has to stay in each translation of REMAING_H_MIN, since the page passes the
 * written length under that name. Keys are used literally elsewhere, so a renamed key must change
 * there too, odd spelling included. A new fault text shows up only once a code in faults.ts points
 * to it. `satisfies` checks the table's shape but keeps its exact keys, which the declaration
 * below needs.
 */
const texts = {
  CURRENT_WATER: ['Water temperature', '当前水温', 'حرارة الماء'],
  WARMING: ['Keeping warm', '保温中', 'يحافظ على الدفء'],
  STANDBY: ['Ready', '待机中', 'جاهز'],
  ALREADY_OFF: ['Off', '已关机', 'متوقف'],
  REMAING_H_MIN: ['Hot in {{time}}', '剩余加热时间 {{time}}', 'يسخن خلال {{time}}'],
  MALFUNCTION_WARNING: ['Needs attention', '故障提醒', 'يحتاج إلى فحص'],

  // Faults
  EARTH_LEAKAGE_PROTECTION: [
    'Electricity is leaking. Unplug the heater and call a technician.',
    '漏电保护：请切断电源并联系维修人员。',
    'تسرب كهربائي. افصل السخان واتصل بفني.',
  ],
  DRY_COMBUSTION_PROTECTION: [
    'It’s heating without water. Fill the tank before you turn it on again.',
    '干烧保护：请先注满水再开机。',
    'يسخن دون ماء. املأ الخزان قبل تشغيله مجددًا.',
  ],
  OVERHEAT_PROTECTION: [
    'The water is too hot, so the heater has turned itself off.',
    '超温保护：水温过高，已自动停机。',
    'الماء ساخن جدًا، لذا توقف السخان تلقائيًا.',
  ],
  SENSOR_FAILURE_PROTECTION: [
    'The temperature sensor doesn’t respond. Call a technician.',
    '传感器故障保护：请联系维修。',
    'مستشعر الحرارة لا يستجيب. اتصل بفني.',
  ],
  SENSOR_FAILURE: ['A sensor has failed', '传感器故障', 'تعطل أحد المستشعرات'],
  FLAME_EXTINCTION: ['The flame has gone out', '意外熄火', 'انطفأت الشعلة'],
  FALSE_FLAME_DETECTED: [
    'It detects a flame where there shouldn’t be one',
    '检测到伪火焰',
    'رُصدت شعلة حيث لا ينبغي أن تكون',
  ],
  THERMOSTAT_CONTROL_FAILURE: ['The thermostat doesn’t respond', '温控器控制故障', 'منظم الحرارة لا يستجيب'],
  OVER_TEMPERATURE_WARNING: ['The water is too hot', '超温警告', 'الماء ساخن جدًا'],
  WIND_PRESSURE_FAULT: ['Wind is blowing into the flue', '风压故障', 'الرياح تضغط داخل المدخنة'],
  SWITCH_VALUE_FAULT: ['The gas valve doesn’t respond', '开关阀故障', 'صمام الغاز لا يستجيب'],
  WATER_PUMP_FAULT: ['The pump has failed', '水泵故障', 'تعطلت المضخة'],
  CO_SENSOR_PROBLEM: [
    'Carbon monoxide alarm. Open the windows and leave the room.',
    '一氧化碳报警：请立即开窗并离开房间。',
    'إنذار أول أكسيد الكربون. افتح النوافذ وغادر الغرفة.',
  ],
  TIMEOUT_FAILURE: ['It has been running for too long', '运行超时故障', 'عمل لوقت أطول من اللازم'],
  INLET_WATER_TEMPERATURE_SENSOR_FAULT: [
    'The sensor at the water inlet has failed',
    '进水温度传感器故障',
    'تعطل مستشعر مدخل الماء',
  ],
  IGNITION_FAILURE: [
    'It can’t light the flame. Is the gas on?',
    '点火失败，请检查燃气是否开启',
    'تعذّر الإشعال. هل الغاز مفتوح؟',
  ],
  RESIDUAL_FIRE_FAILURE: [
    'The flame keeps burning after the heater is turned off',
    '残火故障',
    'تستمر الشعلة بعد الإيقاف',
  ],
  SENSOR_FAULTY_CONNECTION: ['A sensor has a loose contact', '传感器接触不良', 'توصيل أحد المستشعرات مرتخٍ'],
  SENSOR_MISCONNECTED_FAULT: ['A sensor is connected incorrectly', '传感器接错', 'أحد المستشعرات موصول خطأ'],
  WIND_BLOCKAGE_FAULT: ['The flue is blocked', '风道堵塞', 'المدخنة مسدودة'],
  WATER_BLOCKAGE_FAULT: ['The water pipe is blocked', '水路堵塞', 'أنبوب الماء مسدود'],
  WATER_FLOW_SENSOR_FAULT: ['The flow sensor has failed', '水流传感器故障', 'تعطل مستشعر التدفق'],
  HEAT_LOAD_ABNORMALITY: ['It heats more or less than it should', '热负荷异常', 'يسخن أكثر أو أقل مما ينبغي'],
  THERMOSTAT_FAULT: ['The thermostat has failed', '温控器故障', 'تعطل منظم الحرارة'],
  CH4_ABNORMALITY: [
    'Gas alarm. Turn off the gas and open the windows.',
    '燃气泄漏报警：请关闭燃气阀门并开窗通风。',
    'إنذار غاز. أغلق الغاز وافتح النوافذ.',
  ],
  GROUNDING_WITH_ELECTRICITY: [
    'The ground wire carries current. Don’t touch the water, and call a technician.',
    '地线带电：请勿接触水，并联系维修人员。',
    'سلك التأريض يحمل تيارًا. لا تلمس الماء واتصل بفني.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges this table's keys into the shared Texts interface. This affects types only and adds
 * nothing at run time; the texts themselves leave through the default export. The body is empty
 * because its members come from `typeof texts`, so a new entry needs no change here.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
