import { globalPush } from '../../../core/navigation/navigation'
import type { ActionForms } from '../shared/lightActions'
import { plainForms } from './presets'

/** The stored form of the bulb's actions, with a page for each kind of light. */
export const partnerForms: ActionForms = {
  ...plainForms,
  pages: {
    white: (edit) => globalPush('WhiteLightTimerActionScreen', edit),
    color: (edit) => globalPush('ColorLightTimerActionScreen', edit),
    scene: (edit) => globalPush('LightSceneTimerActionScreen', edit),
  },
}
