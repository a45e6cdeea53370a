/*
 * Shows the shared light controls for a lamp, or a mask if it can't be reached, and opens a sheet
 * of preset tiles from the bar. The page and the sheet read the same protocol object, so the tile
 * marked as running is worked out from the lamp's present values.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import type { Thing } from '../../../things/model/Thing'
import { Sparkles } from '../../../ui/icons'
import { openSheet } from '../../../ui/lists/openSheet'
import { LightBody } from '../shared/LightBody'
import { playScene } from '../shared/playScene'
import { SceneGrid } from '../shared/SceneGrid'
import { HueNoDeviceMask } from './HueNoDeviceMask'
import { PHILIPS_HUE_RGB_LIGHT_PROTOCOL } from './PHILIPS_HUE_RGB_LIGHT_PROTOCOL'
import { editable, getPresetTiles, getRunningPreset } from './presetTiles'

interface PresetProps {
  thing: Thing
  lamp: PHILIPS_HUE_RGB_LIGHT_PROTOCOL
  navigation: ScreenNavigation
  /**
   * Closes the sheet that holds the tiles; openSheet hands it to the sheet's content.
   */
  close(): void
}
/** The presets as tiles: a press starts one, and the pencil opens its editor. */
const Presets = observer(function Presets({ thing, lamp, navigation, close }: PresetProps) {
  const editPreset = (ltype: string) => {
    // Closing comes first, so the sheet isn't still open when the editor arrives.
    close()
    navigation.push('PhilipSceneEditScreen', { thing, ltype })
  }
  // No tile is marked while the lamp is off, even if its last values match a preset. A press
  // merges the params for turning on with those of the preset, which win where both have the same
  // one. Keys outside editable get no pencil.
  return (
    <View style={{ paddingTop: HorizontalSize(16) }}>
      <SceneGrid
        scenes={getPresetTiles(lamp)}
        running={lamp.on ? getRunningPreset(lamp) : undefined}
        onPress={(key) => playScene(thing, { ...lamp.turnOn(), ...lamp.presets[key] })}
        getEdit={(key) => (editable.includes(key) ? () => editPreset(key) : undefined)}
      />
    </View>
  )
})

/** The page of a lamp behind a partner's bridge. */
export default detailScreen(PHILIPS_HUE_RGB_LIGHT_PROTOCOL, function HuePage({ thing, navigation, protocol: lamp }) {
  // A group keeps its controls even when it isn't reachable; only a single lamp gets the mask.
  if (!lamp.reachable && !thing.groupThing)
    return (
      <DetailPage>
        <HueNoDeviceMask />
      </DetailPage>
    )
  const openPresets = () => {
    // Not awaited, so the sheet opens at once with the presets at hand.
    void lamp.getSceneParam() // another lamp's page may have changed them
    openSheet({ title: I18n.t('RGB_SCENARIO') }, (close) => <Presets {...{ thing, lamp, navigation, close }} />)
  }
  return (
    <LightBody
      isOn={lamp.isOn()}
      {...lamp.getTabs()}
      shownKind={lamp.shownKind}
      bar={[{ source: Sparkles, text: I18n.t('RGB_SCENARIO'), onPress: openPresets }]}
    />
  )
})
