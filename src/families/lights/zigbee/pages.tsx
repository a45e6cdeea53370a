/*
 * Builds two lamp pages from one recipe; they differ only in the table of scenes that the chooser
 * is opened with. The function given to `lightPage` reads the lamp's state and answers with the
 * pace of commands, the first tab, the note and the buttons of the bar.
 */
import { I18n } from '../../../core/texts/I18n'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { Sparkles } from '../../../ui/icons'
import { getRhythmEntries } from '../rhythm/entry'
import { lightPage } from '../shared/lightPage'
import { findScene, lightScenes, whiteScenes } from '../shared/lightScenes'
import { RGB, type ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

/** The page of a lamp with scenes. Groups get one command for each drag, when the finger is lifted. */
const withScenes = (sceneMap: typeof lightScenes) =>
  lightPage<ZIGBEE_P_7009_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => {
    const isOn = lamp.isOn()
    // An `ltype` without a scene leaves `scene` empty: the page then shows no note and the scene
    // button isn't marked.
    const scene = findScene(lamp.ltype)
    return {
      pace: thing.groupThing ? onlyLast : { interval: 200, step: 2 },
      firstTab: lamp.colorMode === RGB ? 'color' : 'white',
      note: scene && I18n.t(scene.title),
      bar: [
        {
          source: Sparkles,
          text: I18n.t('RGB_SCENARIO'),
          chosen: isOn && Boolean(scene),
          resting: !isOn,
          // A lamp that is off gets no chooser: the press ends at `isOn`.
          onPress: () =>
            isOn &&
            navigation.push('ZigbeePLightChooseSceneScreen', {
              thing,
              sceneMap,
              selectItem: scene,
              controlDevice: true,
            }),
        },
        ...getRhythmEntries(navigation, thing),
        ...getTimerEntries(navigation, thing),
      ],
    }
  })

export const WhiteLightPage = withScenes(whiteScenes)
export const ColorLightPage = withScenes(lightScenes)
