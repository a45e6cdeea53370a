/*
 * Adds the message for presses that come too fast to the app's typed texts.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  PRESS_TOO_FAST: ['One moment, please', '操作太快了', 'لحظة من فضلك'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
