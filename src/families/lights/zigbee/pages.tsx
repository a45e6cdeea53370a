import { I18n } from '../../../core/texts/I18n'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { Sparkles } from '../../../ui/icons'
import { getRhythmEntries } from '../rhythm/entry'
import { lightPage } from '../shared/lightPage'
import { findScene, lightScenes, whiteScenes } from '../shared/lightScenes'
import { RGB, type ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

/**
 * Creates the page of a lamp, with a button that opens its scenes. A group of lamps gets a single command for each drag,
 * when the finger is lifted.
 */
const withScenes = (sceneMap: typeof lightScenes) =>
  lightPage<ZIGBEE_P_7009_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => {
    const isOn = lamp.isOn()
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

/** The page of lamps with white only. */
export const WhiteLightPage = withScenes(whiteScenes)
/** The page of lamps with colours. */
export const ColorLightPage = withScenes(lightScenes)
