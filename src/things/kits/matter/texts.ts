/*
 * Holds the wording about Matter hubs in English, Chinese and Arabic, in that order in each entry,
 * and adds its keys to the app's shared `Texts` type. A translation must keep the `{{name}}`
 * placeholder wherever the English text has it.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  MATTER_CNETER: ['Matter hub', 'Matter 中枢', 'موزّع Matter'],
  WATCH_MATTER_CENTER: ['Show its hubs', '查看 Matter 中枢', 'عرض موزّعاته'],
  MATTER_HUBS_NOTE: [
    'These hubs let you reach {{name}} from anywhere.',
    '通过这些中枢，你可以随时随地控制{{name}}。',
    'عبر هذه الموزّعات تصل إلى {{name}} من أي مكان.',
  ],
  MATTER_HUBS_FAILED: [
    'Couldn’t find out which hubs can reach it.',
    '无法查询可连接该设备的中枢。',
    'تعذّرت معرفة الموزّعات التي تصل إليه.',
  ],
  MATTER_HUBS_NONE: ['No hub can reach it yet', '暂无可连接的中枢', 'لا يصل إليه أي موزّع بعد'],
  MATTER_HUBS_NONE_DESC: [
    'With a Matter hub or panel at home, you can control the device from anywhere. Without one, it only works while your phone is nearby.',
    '家中有 Matter 中枢或面板时，你可以随时随地控制设备；没有时，只有手机在附近才能控制。',
    'يبقى الموزّع أو اللوحة الداعمة لـ Matter في المنزل وينقل أوامرك من الخارج. من دونه لا يستجيب الجهاز إلا وهاتفك قريب.',
  ],
  MATTER_HUBS_ELSEWHERE: ['In your other homes', '在你的其他家庭中', 'في منازلك الأخرى'],
} satisfies TextTable

export default texts

/**
 * Merges by declaration with `Texts`, so a key added to the table above is typed without a second
 * list.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
