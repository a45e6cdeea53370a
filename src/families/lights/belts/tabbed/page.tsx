/*
 * Puts together a belt's page: the lamp picture on top, a bar with tabs and timers, and the
 * controls of the tab that is shown. One drag sender is made here and shared by the picture and
 * the colour tab, so both show the user's change while it is held. The tab follows the touched
 * mode or the belt's mode until the user picks one. The device type decides which of two
 * components fills the scene tab.
 */
import { useState } from 'react'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../../core/texts/I18n'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { powerPicture } from '../../../../things/detail/powerEntry'
import { writePower } from '../../../../things/kits/appliance/writePower'
import { useTouched } from '../../../../things/kits/pacer/DragSender'
import { Music, Palette, Sparkles } from '../../../../ui/icons'
import { rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import type { Light } from '../../../../ui/sliders/Lamp'
import { useBleLink } from '../../linked/useBleLink'
import { LampInRoom } from '../../shared/LampInRoom'
import { lamps } from '../../shared/lamps'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { type BeltLight, getShownLight, useBeltDrag } from '../protocol/useBeltDrag'
import { ColorTab } from './ColorTab'
import { RhythmPicker } from './MusicTab'
import { LightBeltRecommendDiySceneTab } from './RecommendTab'
import { LightSceneComponent } from './SceneMapTab'
import { getBeltTimers } from './timerBar'

const tabs = [
  { key: 'colorPicker', text: 'PALETTE', source: Palette },
  { key: 'colorScene', text: 'RGB_SCENARIO', source: Sparkles },
  { key: 'colorMusic', text: 'MUSIC_VISUALIZER', source: Music },
] as const
type Tab = (typeof tabs)[number]['key']

/**
 * Relies on the order of the mode numbers: those below `rhythm` are plain light, and those above
 * it are scenes. A new mode has to be numbered to fit, here and in `getBeltLight`.
 */
const getFirstTab = (mode: number): Tab => {
  if (mode === beltModes.rhythm) return 'colorMusic'
  return mode < beltModes.rhythm ? 'colorPicker' : 'colorScene'
}
/** The device type whose LED strips offer only some of the built-in scenes, but also scenes that users compose. */
const typeWithOwnScenes = 137

/** The belt's light, with the user's present change on top. */
function getBeltLight(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, held?: BeltLight): Light | undefined {
  // A held change gives light even while the belt is off; with neither, undefined means that there
  // is no light to draw.
  if (!belt.isOn() && !held) return undefined
  const { mode, color, temperature, bright } = getShownLight(belt, held)
  // Music and scenes use the light that the belt gives for them; the plain colour, temperature and
  // brightness are left aside.
  if (mode >= beltModes.rhythm) return belt.sceneLight
  const isWhite = mode === beltModes.warmth || mode === beltModes.white
  // White alone has no temperature of its own, so it is drawn with 100, whatever value the belt
  // still has. With a temperature of 20, the warmth mode gives `temperatureColor(20)` and the
  // white mode `temperatureColor(100)`.
  const white = temperatureColor(mode === beltModes.white ? 100 : temperature)
  return { brightness: bright, color: isWhite ? white : rgbToHex(color.r, color.g, color.b) }
}

/** The page of all belts but the oldest: colours, scenes and music, each on a tab. */
export default detailScreen(RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, function BeltPage(props) {
  const { thing, navigation, protocol: belt } = props
  const [chosen, show] = useState<Tab>() // undefined until the user chooses: the page follows the belt
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  // Made here and not in the colour tab, because the picture reads `drag.held` too and the tab is
  // unmounted when another one is shown.
  const drag = useBeltDrag(thing, belt)
  const touched = useTouched(drag, 'mode')
  // The touched mode comes before the belt's, so a change in progress keeps its tab even if the
  // belt still has a scene as its mode.
  const tab = chosen ?? getFirstTab(touched ?? belt.mode)
  useBleLink(thing)
  const isOn = belt.isOn()
  const Scenes = thing.uiid === typeWithOwnScenes ? LightBeltRecommendDiySceneTab : LightSceneComponent
  return (
    <DetailPage
      {...powerPicture(thing)}
      word={writePower(belt)}
      color={isOn ? deviceDetailBg : undefined}
      hero={<LampInRoom picture={thing.icon ?? lamps.strip} getLight={() => getBeltLight(belt, drag.held)} />}
      glow={null}
      bar={[
        ...tabs.map(({ key, text, source }) => ({
          source,
          text: I18n.t(text),
          chosen: key === tab,
          // Only changes which controls are shown. The belt goes on with its present mode until
          // one of them is used.
          onPress: () => show(key),
        })),
        ...getBeltTimers(navigation, thing),
      ]}
    >
      {tab === 'colorPicker' && <ColorTab {...{ belt, drag }} />}
      {tab === 'colorScene' && <Scenes belt={belt} />}
      {tab === 'colorMusic' && <RhythmPicker belt={belt} />}
    </DetailPage>
  )
})
