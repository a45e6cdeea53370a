import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Plus } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { Slot } from './protocol'
import { Wallpaper } from './wallpapers'
import { describeWidget, isIdle } from './widgets'

interface Props {
  slots: readonly Slot[]
  wallpaperId: number
  onPress(slot: Slot, place: number): void
}

function Tile({ slot, onPress }: { slot: Slot; onPress(): void }) {
  const styles = panelStyles.use()
  const isEmpty = isIdle(slot)
  const { name, icon } = isEmpty ? { name: I18n.t('ADD_WIDGETS'), icon: Plus } : describeWidget(slot)
  return (
    <View style={styles.place}>
      <QXTouchableOpacity
        accessibilityLabel={name}
        onPress={onPress}
        style={[styles.tile, isEmpty ? styles.empty : styles.full]}
      >
        <QXImage source={icon} style={[styles.icon, isEmpty && styles.plus]} />
        {!isEmpty && (
          <QXText role="small" numberOfLines={2} style={styles.name}>
            {name}
          </QXText>
        )}
      </QXTouchableOpacity>
    </View>
  )
}

/** The panel as it hangs on the wall, with everything where it stands. */
export const PanelScreen = ({ slots, wallpaperId, onPress }: Props) => {
  const styles = panelStyles.use()
  return (
    <View style={styles.frame}>
      <View style={styles.glass}>
        <Wallpaper id={wallpaperId} />
        {/* the panel reads from the left in every language */}
        <LtrView style={styles.tiles}>
          {slots.map((slot, place) => (
            <Tile key={place} slot={slot} onPress={() => onPress(slot, place)} />
          ))}
        </LtrView>
      </View>
    </View>
  )
}

const panelStyles = createStyles((colors) => ({
  /** It is black and white in every light. */
  frame: {
    padding: HorizontalSize(20),
    borderWidth: 1,
    borderColor: colors.separatorColor,
    borderRadius: radius.card,
    backgroundColor: '#0e1113',
  },
  glass: { overflow: 'hidden', borderRadius: radius.field, minHeight: HorizontalSize(420), justifyContent: 'flex-end' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', padding: HorizontalSize(14) },
  place: { width: '33.33%', padding: HorizontalSize(8) },
  tile: {
    minHeight: HorizontalSize(176),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(10),
    padding: HorizontalSize(12),
    borderRadius: radius.field,
  },
  full: { backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  empty: { borderWidth: 1, borderStyle: 'dashed', borderColor: 'rgba(255, 255, 255, 0.7)' },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72) },
  plus: { width: HorizontalSize(44), height: HorizontalSize(44), tintColor: '#ffffff' },
  name: { color: '#1c2522', textAlign: 'center' },
}))
