import { globalPush } from '../../../core/navigation/navigation'
import type { ActionForms } from '../shared/lightActions'
import { plainForms } from './presets'

/** Each kind of light is set on a page of its own. */
export const partnerForms: ActionForms = {
  ...plainForms,
  pages: {
    white: (edit) => globalPush('WhiteLightTimerActionScreen', edit),
    color: (edit) => globalPush('ColorLightTimerActionScreen', edit),
    scene: (edit) => globalPush('LightSceneTimerActionScreen', edit),
  },
}
