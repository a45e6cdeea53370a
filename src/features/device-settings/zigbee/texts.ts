/*
 * Holds the wording of the Zigbee channel pages, with an English, a Chinese and an Arabic string
 * for each key, in that order. The keys join the shared Texts interface through the declaration at
 * the end.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * ZIGBEE_CHANNEL and ZIGBEE_CHANGE need {{channel}} in each language, as the page passes the
 * number under that name. The keys of the three quality words are looked up through `qualityNames`
 * there.
 */
const texts = {
  MORE_SETTINGS: ['More settings', '更多设置', 'إعدادات إضافية'],
  ZIGBEE_CHANNELS: ['Zigbee channel', 'Zigbee 信道', 'قناة Zigbee'],
  ZIGBEE_CHANNEL: ['Channel {{channel}}', '信道 {{channel}}', 'القناة {{channel}}'],
  ZIGBEE_GOOD: ['Free', '空闲', 'خالية'],
  ZIGBEE_FAIR: ['Fairly busy', '一般', 'مزدحمة قليلًا'],
  ZIGBEE_POOR: ['Crowded', '拥挤', 'مزدحمة'],
  ZIGBEE_NOTE: [
    'Other wireless signals nearby, especially Wi-Fi, slow a channel down. Change it only if devices respond slowly or lose their connection.',
    '附近的其他无线信号（尤其是 Wi-Fi）会影响信道。仅在设备反应慢或经常掉线时更换。',
    'تُبطئ الأجهزة اللاسلكية القريبة، وخصوصًا Wi-Fi، القناة. غيّرها فقط إذا تأخرت استجابة الأجهزة أو انقطع اتصالها.',
  ],
  ZIGBEE_CHANGE: ['Change to channel {{channel}}?', '切换到信道 {{channel}}？', 'الانتقال إلى القناة {{channel}}؟'],
  ZIGBEE_CHANGE_NOTE: [
    'The devices on this hub need about a minute to follow. Until then, they can’t be reached.',
    '该网关下的设备大约需要一分钟才能跟随切换，在此期间无法控制。',
    'تحتاج الأجهزة المتصلة بهذا الموزّع إلى نحو دقيقة للحاق به، ولا يمكن الوصول إليها حتى ذلك الحين.',
  ],
  ZIGBEE_NONE: [
    'This hub hasn’t reported its channels yet',
    '该网关尚未上报信道信息',
    'لم يُبلغ هذا الموزّع عن قنواته بعد',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
