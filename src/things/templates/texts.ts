/*
 * Labels for device pictures, each in English, Chinese and Arabic in that order. The table is the
 * default export, and its keys are merged into the app's `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

/** What a device may be shown as. */
const texts = {
  ICON_DEFAULT: ['Default', '默认', 'افتراضي'],
  ICON_SOCKET: ['Socket', '插座', 'مقبس'],
  ICON_PLUG: ['Plug', '插头', 'قابس'],
  ICON_SWITCH: ['Switch', '开关', 'مفتاح'],
  ICON_BULB: ['Lamp', '灯', 'مصباح'],
  ICON_CEILING_LIGHT: ['Ceiling light', '吸顶灯', 'مصباح سقف'],
  ICON_STRIP: ['Light strip', '灯带', 'شريط إضاءة'],
  ICON_FAN: ['Fan', '风扇', 'مروحة'],
  ICON_FAN_LIGHT: ['Fan with a light', '风扇灯', 'مروحة بمصباح'],
  ICON_CURTAIN: ['Curtain', '窗帘', 'ستارة'],
  ICON_HEATER: ['Heater', '取暖器', 'مدفأة'],
  ICON_HUMIDIFIER: ['Humidifier', '加湿器', 'مرطّب هواء'],
  ICON_SPEAKER: ['Speaker', '音箱', 'مكبر صوت'],
  ICON_VALVE: ['Valve', '阀门', 'صمام'],
} satisfies TextTable

export default texts

/**
 * Takes the keys from the table itself, so a new row is typed without another edit here.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
