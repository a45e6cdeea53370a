import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { Sparkles } from '../../../ui/icons'
import { getRhythmEntries } from '../rhythm/entry'
import { forbidScenes } from '../shared/forbidScenes'
import { lightPage } from '../shared/lightPage'
import { findScene, lightScenes, whiteScenes } from '../shared/lightScenes'
import type { Kesta_2_LIGHT_PROTOCOL } from './KESTA_PROTOCOL'

type Scenes = typeof lightScenes

/** The button that opens the dimmer's scenes. */
function getSceneEntry(
  navigation: ScreenNavigation,
  thing: Thing,
  lamp: Kesta_2_LIGHT_PROTOCOL,
  sceneMap: Scenes,
): DetailBarEntry {
  return {
    source: Sparkles,
    text: I18n.t('RGB_SCENARIO'),
    chosen: lamp.isOn() && !lamp.advertising && Boolean(findScene(lamp.ltype)),
    resting: !lamp.isOn() && !lamp.advertising, // if the dimmer is reached by advertisements alone, a press explains why it can't be used
    onPress() {
      if (lamp.advertising) forbidScenes()
      else if (lamp.isOn()) navigation.push('KestaChooseSceneScreen', { thing, sceneMap })
    },
  }
}

/** Makes the page of a dimmer. `interval`: the time between two values while a finger moves, in ms. */
const dimmerPage = (sceneMap: Scenes, interval: number) =>
  lightPage<Kesta_2_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => {
    const scene = lamp.advertising ? undefined : findScene(lamp.ltype)
    return {
      path: lamp.getDimmableApi(),
      pace: lamp.advertising ? onlyLast : { interval, step: 2 },
      note: scene && I18n.t(scene.title),
      bar: [
        getSceneEntry(navigation, thing, lamp, sceneMap),
        ...getRhythmEntries(navigation, thing),
        ...getTimerEntries(navigation, thing),
      ],
    }
  })

export const WhiteDimmerPage = dimmerPage(whiteScenes, 150)
export const ColorDimmerPage = dimmerPage(lightScenes, 200)
