import { globalPush } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { type ActionForms, createLightOperation } from '../shared/lightActions'
import { lightScenes, whiteScenes } from '../shared/lightScenes'
import { SCENE_TYPE } from './KESTA_PROTOCOL'

// How the timers and scenes of these dimmers store light.
const { WHITE, COLOR } = SCENE_TYPE
const white = { key: WHITE, marks: { ltype: WHITE } }
export const whiteForms: ActionForms = { white, scenes: whiteScenes }
/** For dimmers with colours. They have too many scenes for the editor, so the scenes have a page of their own. */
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
