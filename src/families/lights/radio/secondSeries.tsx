/*
 * Builds the detail page from on and off keys, keys for pairing and support lights, a bar with
 * presets and timers, and a grid of modes. Key and tile presses go out through `sendLight`, and
 * the page shows no result of them. The grid marks the mode found in `lamp.last.values`. A tile
 * sends `switch: 'on'` together with its mode, so one press covers both.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { Sparkles } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { LightBody } from '../shared/LightBody'
import { SceneGrid } from '../shared/SceneGrid'
import { getLampTimers } from './controls/bar'
import { OnOffKeys } from './controls/OnOffKeys'
import { sendLight } from './controls/sendCommand'
import { PairKey, SupportKeys } from './controls/PairKey'
import { allWhiteModes, toTiles } from './presets/modes'
import { BLUETOOTH_LIGHT183_QJ_PROTOCOL } from './protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'

/** The page of lamps of the second series. They never report their state, so it doesn't show whether they are on. */
export default detailScreen(BLUETOOTH_LIGHT183_QJ_PROTOCOL, function SecondSeriesPage(props) {
  const { thing, navigation, protocol: lamp } = props
  const styles = pageStyles.use()
  // Only the thing goes to the preset screen, not the protocol object that this page uses as
  // `lamp`.
  const openPresets = () => navigation.push('SelfDevSceneListScreen', { thing })
  return (
    <LightBody
      {...lamp.getTabs()}
      shownKind={lamp.shownKind}
      pace={lamp.pace}
      hero={<OnOffKeys size={Size(360)} onPress={(isOn) => void sendLight(lamp, { switch: isOn ? 'on' : 'off' })} />}
      top={
        <View style={styles.keys}>
          <PairKey lamp={lamp} />
          <SupportKeys lamp={lamp} />
        </View>
      }
      bar={[
        { source: Sparkles, text: I18n.t('Presets_Bluetooth_Light'), onPress: openPresets },
        ...getLampTimers(navigation, thing),
      ]}
    >
      <QXText role="heading">{I18n.t('MODEL')}</QXText>
      <SceneGrid
        scenes={toTiles(allWhiteModes)}
        running={lamp.last.values.mode}
        onPress={(lightMode) => sendLight(lamp, { switch: 'on', lightMode })}
      />
    </LightBody>
  )
})

/**
 * Keys that don't fit beside each other wrap to a new row, and `gap` then separates the rows, too.
 */
const pageStyles = createStyles(() => ({
  keys: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: HorizontalSize(16) },
}))
