/*
 * Maps white, colour and scenes to the stored fields of an action; white and colour share one
 * record, so only `marks` tells them apart.
 */
import { globalPush } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import type { ActionForms } from '../shared/lightActions'
import { findScene, lightScenes, whiteScenes } from '../shared/lightScenes'
import { toColorList } from './hues'

/** The record in which timers and scenes of these lights store both white and colour. */
const normal = { key: 'normal' }
export const colorForms: ActionForms = {
  white: { ...normal, marks: { ltype: 'normal', colorMode: 'cct' } },
  color: { ...normal, marks: { ltype: 'normal', colorMode: 'rgb' } },
  scenes: lightScenes.map((scene) => ({ ...scene, values: toColorList(scene.values) })),
  pages: {
    // The present scene is found by its translated title, so one stored in another language
    // preselects nothing.
    scene: ({ thing, operation, done }) =>
      globalPush('ZigbeePLightChooseSceneScreen', {
        thing,
        selectItem: lightScenes.find(({ title }) => I18n.t(title) === operation.sceneLeft),
        defaultData: operation,
        onPressSave({ ltype, ...values }) {
          // Changes `operation` in place before `done` runs; an `ltype` unknown to `findScene`
          // would throw here.
          Object.assign(operation, { sceneLeft: I18n.t(findScene(ltype)!.title), [ltype]: values[ltype] })
          done()
        },
      }),
  },
}
/**
 * Without colours there is no `colorMode` to mark, as in `changeMode`.
 */
export const whiteForms: ActionForms = { white: { ...normal, marks: { ltype: 'normal' } }, scenes: whiteScenes }
