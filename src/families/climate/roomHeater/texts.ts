/*
 * Holds the label for the heater's running time in three languages and adds its key to the app's
 * text types.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  HEATER_RUNNING: ['Running for', '已运行', 'يعمل منذ'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
