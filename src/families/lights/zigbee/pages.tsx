import { I18n } from '../../../core/texts/I18n'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { Sparkles } from '../../../ui/icons'
import { lightPage } from '../shared/lightPage'
import { findScene, lightScenes, whiteScenes } from '../shared/lightScenes'
import type { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

/** The page of a light with scenes, which have a page of their own. */
const withScenes = (sceneMap: typeof lightScenes) =>
  lightPage<ZIGBEE_P_7009_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => {
    const scene = findScene(lamp.ltype)
    return {
      note: scene && I18n.t(scene.title),
      bar: [
        {
          source: Sparkles,
          text: I18n.t('RGB_SCENARIO'),
          chosen: lamp.isOn() && Boolean(scene),
          onPress: () => navigation.push('ZigbeePLightChooseSceneScreen', { thing, sceneMap, controlDevice: true }),
        },
        ...getTimerEntries(navigation, thing),
      ],
    }
  })

export const white = withScenes(whiteScenes)
export const color = withScenes(lightScenes)
