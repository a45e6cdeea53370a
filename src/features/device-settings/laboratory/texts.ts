/*
 * Holds the texts for the turbo and Zigbee settings in three languages and adds their keys to the
 * app's `Texts` type. The tables of the screens refer to these texts by key, so renaming one means
 * changing it there too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order. The placeholder `{{name}}` has to
 * stay in every translation of the question, spelled the same, or the name would be missing there.
 */
const texts = {
  TURBO_MODE: ['Turbo mode', '增强模式', 'الوضع المعزّز'],
  TURBO_MODE_DESC: [
    'A stronger signal reaches devices farther away.',
    '增强信号，可连接更远的设备。',
    'إشارة أقوى تصل إلى الأجهزة الأبعد.',
  ],
  TURBO_MODE_WALLS: ['Turbo mode through walls', '穿墙增强模式', 'الوضع المعزّز عبر الجدران'],
  TURBO_MODE_WALL_PENETRATION_DESC: [
    'A stronger signal gets through more walls.',
    '增强信号，穿墙能力更强。',
    'إشارة أقوى تخترق جدرانًا أكثر.',
  ],
  ZIGBEE_MODE_SWITCH: ['Zigbee mode', 'Zigbee 模式', 'وضع Zigbee'],
  ZIGBEE_AS_HUB: ['Hub', '网关', 'موزّع'],
  ZIGBEE_AS_HUB_DESC: ['Zigbee devices connect to it.', 'Zigbee 设备可直接接入。', 'تنضم إليه أجهزة Zigbee.'],
  ZIGBEE_AS_ROUTER: ['Router', '路由器', 'موجّه'],
  ZIGBEE_AS_ROUTER_DESC: ['It extends the network of another hub.', '用于扩展其他网关的网络。', 'يوسّع شبكة موزّع آخر.'],
  ZIGBEE_MODE_QUESTION: ['Change how “{{name}}” works?', '更改“{{name}}”的模式？', 'تغيير طريقة عمل «{{name}}»؟'],
  ZIGBEE_MODE_PRICE: [
    'The Zigbee devices connected to it will be disconnected and have to be added again.',
    '已接入的 Zigbee 设备将断开，需要重新添加。',
    'تنفصل أجهزة Zigbee المنضمة إليه ويجب إضافتها من جديد.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // Derived from the table, so that keys needn't be declared twice.
  interface Texts extends TextsOf<typeof texts> {}
}
