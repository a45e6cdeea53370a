/*
 * Shows voice assistants as tiles in a titled group. The group filters its list with `canOpen` and
 * hands each remaining platform to a tile, whose press goes with the device to `openPlatform`.
 * Loading and failures are dealt with there, so nothing here waits for a result or keeps state.
 */
import { View } from 'react-native'
import type { Platform } from '../../../connectivity/partners/voiceAssistants'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { Mic } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { canOpen, openPlatform } from './openPlatform'

/**
 * The microphone icon stands in twice: as the source if the platform has no logo, and through
 * `imgErr` if its logo can't be loaded. The name is cut to two lines, but the accessibility label
 * has it in full.
 */
function AssistantTile({ platform, onPress }: { platform: Platform; onPress(): void }) {
  const styles = voiceStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={platform.name}
      style={styles.tile}
      onPress={onPress}
    >
      <QXImage source={platform.logo ? { uri: platform.logo } : Mic} imgErr={Mic} style={styles.logo} />
      <QXText role="small" numberOfLines={2} style={styles.name}>
        {platform.name}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** The voice assistants that understand this type of device. */
export function VoiceGroup({ thing, platforms }: { thing: Thing; platforms: readonly Platform[] }) {
  const styles = voiceStyles.use()
  // A platform whose page the app can't show gets no tile. If none is left, the group has its
  // title but no empty, padded tile area.
  const shown = platforms.filter(canOpen)
  return (
    <Group title={I18n.t('VOICE_ASSISTANT')}>
      {shown.length > 0 && (
        <View style={styles.tiles}>
          {shown.map((platform) => (
            <AssistantTile
              key={platform.platform}
              platform={platform}
              onPress={() => void openPlatform(thing, platform)}
            />
          ))}
        </View>
      )}
    </Group>
  )
}

/**
 * At a quarter of the width each, four tiles fill a row and a fifth wraps to the next. Tiles in a
 * last row that isn't full stay at its start.
 */
const voiceStyles = createStyles((colors) => ({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: VerticalSize(12) },
  tile: { width: '25%', alignItems: 'center', gap: VerticalSize(12), paddingVertical: VerticalSize(16) },
  logo: { width: HorizontalSize(80), height: HorizontalSize(80), borderRadius: radius.field },
  name: { maxWidth: '100%', textAlign: 'center', color: colors.textColor },
}))
