import type { ActionForms } from '../shared/lightActions'
import { lightScenes, whiteScenes } from '../shared/lightScenes'

/** How these lights store plain light: white and colour in one record. */
const normal = { key: 'normal' }
export const colorForms: ActionForms = {
  white: { ...normal, marks: { ltype: 'normal', colorMode: 'cct' } },
  color: { ...normal, marks: { ltype: 'normal', colorMode: 'rgb' } },
  scenes: lightScenes,
}
export const whiteForms: ActionForms = { white: { ...normal, marks: { ltype: 'normal' } }, scenes: whiteScenes }
