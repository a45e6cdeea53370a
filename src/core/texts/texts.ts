import type { TextsOf, TextTable } from '../module'

/** Words that every part of the app uses. */
const texts = {
  DIALOG_CONFIRM: ['OK', '确定', 'موافق'],
} satisfies TextTable

export default texts

declare module '../module' {
  interface Texts extends TextsOf<typeof texts> {}
}
