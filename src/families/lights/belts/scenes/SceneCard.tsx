/*
 * Draws one scene as a touchable picture with its name on top and, while the card is open, the
 * controls beneath it. The card keeps no state: the caller says whether the scene runs and whether
 * the card is open, and learns of presses through `onPress`. The controls lie outside the
 * touchable, so using them doesn't press the card.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, screenWidth } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { ChevronDown, ChevronUp } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { ScenePicture } from '../../shared/ScenePicture'
import type { BeltLook } from './looks'

/**
 * Goes through `HorizontalSize` both for the picture and for the area that holds it, so the two
 * stay equally high.
 */
const height = 108

interface Props {
  name: string
  look: BeltLook
  /** The running scene: its card is framed and animated. */
  isRunning: boolean
  /**
   * Undefined means that the card can't be opened at all, so it shows no arrow; false shows the
   * arrow down.
   */
  isOpen?: boolean
  /** Missing on cards that can't be started. */
  onPress?(): void
  /** The controls of an open card. */
  children?: ReactNode
}

/** A scene as it looks on the LED strip, over the whole width. */
export function SceneCard({ name, look, isRunning, isOpen, onPress, children }: Props) {
  const styles = cardStyles.use()
  // Takes `icon` out, so that the spread below doesn't hand it to `ScenePicture`.
  const { icon: _, ...picture } = look
  const Arrow = isOpen ? ChevronUp : ChevronDown
  return (
    <View style={[styles.card, isRunning && styles.running]}>
      <QXTouchableOpacity
        accessibilityRole="radio"
        accessibilityLabel={name}
        aria-checked={isRunning}
        aria-expanded={isOpen}
        activeOpacity={1}
        timeOutInterval={-1}
        disabled={!onPress}
        style={styles.picture}
        onPress={onPress}
      >
        <View style={styles.colors}>
          <ScenePicture
            {...picture}
            width={screenWidth()}
            height={HorizontalSize(height)}
            radius={0}
            isRunning={isRunning}
          />
        </View>
        <View style={styles.label}>
          <QXText role="row" numberOfLines={1} style={styles.name}>
            {name}
          </QXText>
          {onPress && isOpen !== undefined && <Arrow size={HorizontalSize(36)} color={styles.name.color} />}
        </View>
      </QXTouchableOpacity>
      {isOpen && children && <View style={styles.settings}>{children}</View>}
    </View>
  )
}

/**
 * The card has its border at all times, transparent at rest, so a scene that starts changes only
 * the colour and nothing moves. The picture is as wide as the screen and is clipped by `overflow`;
 * its absolute position lets the label lie over it.
 */
const cardStyles = createStyles((colors) => ({
  card: {
    borderRadius: radius.card,
    overflow: 'hidden',
    borderWidth: 3,
    borderColor: 'transparent',
    backgroundColor: colors.veilColor,
  },
  running: { borderColor: colors.highLightTextColor },
  picture: { height: HorizontalSize(height), justifyContent: 'center', overflow: 'hidden', borderRadius: radius.field },
  colors: { position: 'absolute', top: 0, start: 0 },
  /** White in both colour schemes, because it lies on the scene's colours. */
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '90%',
    gap: HorizontalSize(12),
    marginStart: HorizontalSize(20),
    paddingVertical: HorizontalSize(10),
    paddingHorizontal: HorizontalSize(22),
    borderRadius: radius.round,
    backgroundColor: 'rgba(255, 255, 255, 0.88)',
  },
  name: { color: '#17211E', flexShrink: 1 },
  settings: { gap: HorizontalSize(16), padding: HorizontalSize(28) },
}))
