import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  ZIGBEE_ITEM_NUMBER: ['Devices', '子设备', 'الأجهزة'],
  ADDED_DEVICES: ['Devices', '已添加设备', 'الأجهزة'],
  ONLINE_DEVICES: ['Online', '在线设备', 'المتصلة'],
  NO_SUB_DEVICES: ['No devices here yet', '还没有子设备', 'لا توجد أجهزة هنا بعد'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
