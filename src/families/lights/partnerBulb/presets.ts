import type { ActionForms } from '../shared/lightActions'
import { colorScenes, type LightScene, whiteScene, whiteScenes } from '../shared/lightScenes'

/** The scenes of the bulb, white ones first. */
export const partnerScenes: readonly LightScene[] = [
  whiteScene('brightCW', 'SCENE_BRIGHT', 'sun', 100, 100),
  whiteScene('goodNightCW', 'RGB_GoodNight', 'moonStar', 10, 0),
  whiteScene('readCW', 'SCENE_READ', 'bookOpen', 60, 50),
  ...whiteScenes.filter(({ key }) => key === 'nightLight'),
  ...colorScenes,
]
export const findPartnerScene = (key: unknown) => partnerScenes.find((scene) => scene.key === key)

/** How timers and scenes store the bulb's light. */
export const plainForms: ActionForms = {
  white: { key: 'white', marks: { ltype: 'white' } },
  color: { key: 'color', marks: { ltype: 'color' } },
  scenes: partnerScenes,
}
