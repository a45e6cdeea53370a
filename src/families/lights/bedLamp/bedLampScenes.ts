/*
 * Lists the bed lamp's scenes with their names, icons and preview colours. A scene's `key` is the
 * number that is sent to the lamp and compared with the mode it reports.
 */
import type { NumberedScene } from '../shared/lightScenes'

/** The lowest and the highest number of a scene. */
export const MODE_NIGHT = 1
export const MODE_PARTY = 8

/**
 * Keys run from `MODE_NIGHT` to `MODE_PARTY` without a gap, because the action's picker counts
 * through that range. Every scene needs at least one colour: the first is shown as the lamp's
 * light.
 */
export const bedLampScenes: readonly NumberedScene[] = [
  { key: MODE_NIGHT, title: 'SCENE_MODE_Night', icon: 'moonStar', colors: ['#FFB25E'] },
  { key: 2, title: 'SCENE_MODE_Candle', icon: 'sparkles', colors: ['#FF9A3D', '#FFC476'], transition: 'breathing' },
  {
    key: 3,
    title: 'SCENE_MODE_Waking',
    icon: 'sunrise',
    colors: ['#FF9F6B', '#FFD79A', '#FFF3D6'],
    transition: 'gradual',
  },
  { key: 4, title: 'SCENE_MODE_Forest', icon: 'treePine', colors: ['#57C46A', '#B7E37A'], transition: 'gradual' },
  {
    key: 5,
    title: 'SCENE_MODE_Fireplace',
    icon: 'flame',
    colors: ['#FF5A26', '#FFAE3B'],
    transition: 'gradual',
    speed: 80,
  },
  { key: 6, title: 'SCENE_MODE_Water', icon: 'waves', colors: ['#3FB9F2', '#5B7BF0'], transition: 'gradual' },
  { key: 7, title: 'SCENE_MODE_Working', icon: 'monitor', colors: ['#D9E8FF'] },
  {
    key: MODE_PARTY,
    title: 'SCENE_MODE_Party',
    icon: 'partyPopper',
    colors: ['#FF4D6D', '#FFD23F', '#3BCEAC', '#7A5CFF'],
    transition: 'jump',
    speed: 70,
  },
]
