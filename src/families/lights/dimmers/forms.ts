import { globalPush } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { type ActionForms, createLightOperation } from '../shared/lightActions'
import { lightScenes, whiteScenes } from '../shared/lightScenes'
import { SCENE_TYPE } from './KESTA_PROTOCOL'

// How the timers and scenes of these dimmers store a light: `marks` are the params that say which kind of light it is,
// and `key` is the param with its values.
const { WHITE, COLOR } = SCENE_TYPE
const white = { key: WHITE, marks: { ltype: WHITE } }
/** The stored form of actions of dimmers with white only. */
export const whiteForms: ActionForms = { white, scenes: whiteScenes }
/** The stored form of actions of dimmers with colours, whose many scenes are chosen on a page of their own. */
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

/** Reads and writes the timer actions of dimmers with white only. */
export const SwitchWhiteSceneOperation = createLightOperation(whiteForms)
export const { getKindsScenes, defaultOperation } = SwitchWhiteSceneOperation
