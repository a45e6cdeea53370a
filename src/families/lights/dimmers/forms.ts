import { globalPush } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { type ActionForms, createLightOperation } from '../shared/lightActions'
import { lightScenes, whiteScenes } from '../shared/lightScenes'
import { SCENE_TYPE } from './KESTA_PROTOCOL'

/** How these dimmers store plain light. */
const { WHITE, COLOR } = SCENE_TYPE
const white = { key: WHITE, marks: { ltype: WHITE } }
export const whiteForms: ActionForms = { white, scenes: whiteScenes }
/** Its eight scenes have a page of their own, because they are too many for the editor. */
export const colorForms: ActionForms = {
  white,
  color: { key: COLOR, marks: { ltype: COLOR } },
  scenes: lightScenes,
  pages: {
    scene: ({ thing, operation, done }) =>
      globalPush('KestaTimerChooseSceneScreen', {
        thing,
        operation,
        getSceneList: () => lightScenes,
        saveCallback({ title }) {
          operation.sceneLeft = I18n.t(title)
          done()
        },
      }),
  },
}

export const SwitchWhiteSceneOperation = createLightOperation(whiteForms)
export const { getKindsScenes, defaultOperation } = SwitchWhiteSceneOperation
