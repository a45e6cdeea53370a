/*
 * Holds the messages that tell the user what became of a command, each in English, Chinese and
 * Arabic, always in that order. `tellFailure` picks a key by the error, and the text gets its
 * `{{name}}` from there; `COMMAND_UNMOVED` takes an already joined list as `{{names}}`.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the table's shape but keeps its exact keys in the type, which the declaration
 * at the end passes on.
 */
const texts = {
  COMMAND_OFFLINE: ['{{name}} is offline', '“{{name}}”已离线', '\u200f{{name}} غير متصل'],
  COMMAND_UNANSWERED: ['{{name}} didn’t respond', '“{{name}}”没有响应', 'لم يستجب {{name}}'],
  COMMAND_BLUETOOTH_OFF: [
    'Turn on Bluetooth to reach {{name}}',
    '请打开蓝牙以控制“{{name}}”',
    'شغّل البلوتوث للوصول إلى {{name}}',
  ],
  COMMAND_BLUETOOTH_REFUSED: [
    'Allow Bluetooth to reach {{name}}',
    '请允许使用蓝牙以控制“{{name}}”',
    'اسمح باستخدام البلوتوث للوصول إلى {{name}}',
  ],
  COMMAND_REFUSED: [
    '{{name}} didn’t accept that. Try again.',
    '“{{name}}”未接受此操作，请重试。',
    'لم يقبل {{name}} ذلك. حاول مرة أخرى.',
  ],
  COMMAND_GONE: [
    '{{name}} is no longer one of your devices',
    '“{{name}}”已不在你的设备中',
    'لم يعد {{name}} ضمن أجهزتك',
  ],
  COMMAND_OTHER_WORK: [
    '{{name}} no longer works as a switch, so this isn’t possible',
    '“{{name}}”现在不作为开关工作，无法执行此操作',
    'لم يعد {{name}} يعمل كمفتاح، لذا يتعذّر تنفيذ ذلك',
  ],
  COMMAND_HALF_HOME: [
    'Not all devices of {{name}} have loaded yet. Try again in a moment.',
    '“{{name}}”中的部分设备尚未加载，请稍后重试。',
    'لم تُحمَّل كل أجهزة {{name}} بعد. حاول مرة أخرى بعد لحظات.',
  ],
  /** Members of a group. */
  COMMAND_UNMOVED: ['Didn’t respond: {{names}}', '没有响应：{{names}}', 'لم يستجب: {{names}}'],
  COMMAND_FAULT: ['{{name}} reports a fault', '“{{name}}”报告了故障', 'أبلغ {{name}} عن عطل'],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface; this affects types only and does nothing at
 * run time.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
