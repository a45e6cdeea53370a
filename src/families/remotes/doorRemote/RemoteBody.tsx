/*
 * Draws a door's remote: a body with a lamp, and keys that the caller puts in as children. Neither
 * part knows the protocol: a key hands the promise of its `onPress` to `useAsked` and shows that
 * it is busy, while the lamp just follows `isLit`. Both take their looks from the one
 * `remoteStyles`, so the sizes of keys and body have to be changed together.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useAsked } from '../../../things/command/useAsked'
import type { Lock } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface KeyProps {
  text: string
  icon: typeof Lock
  /**
   * For keys that stand for a state: it lights the key for as long as it is true and is announced
   * as pressed. Left undefined, the key is a plain button.
   */
  isOn?: boolean
  disabled?: boolean
  /** Whether the key fills its row. */
  isWide?: boolean
  /**
   * Has to return the promise of the sending, as the key stays lit and busy by it.
   */
  onPress(): Promise<unknown>
}

/** One key of a door's remote. It shrinks while it is touched, and is lit until its message was sent. */
export function RemoteKey({ text, icon: Icon, isOn, disabled, isWide, onPress }: KeyProps) {
  const styles = remoteStyles.use()
  // Follows the finger alone. It is separate from `asked`, because a finger may lift before the
  // message is sent, or rest on the key after that.
  const [held, setHeld] = useState(false)
  const [asked, ask] = useAsked<'press'>()
  // Any one of the three lights the key. Both styles hold nothing but a colour, so the same object
  // styles the text and gives the icon its colour.
  const color = isOn || held || asked ? styles.lit : styles.text
  return (
    <QXTouchableOpacity
      accessibilityLabel={text}
      aria-pressed={isOn}
      aria-busy={Boolean(asked)}
      activeOpacity={1}
      timeOutInterval={-1}
      disabled={disabled}
      disabledStyle={styles.dead}
      style={[styles.key, isWide && styles.wide, held && styles.pressed]}
      onPressIn={() => setHeld(true)}
      onPressOut={() => setHeld(false)}
      onPress={() => void ask('press', onPress())}
    >
      <Icon size={HorizontalSize(52)} color={color.color} />
      <QXText role="note" numberOfLines={1} style={color}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

interface BodyProps {
  /** Whether the lamp glows. */
  isLit: boolean
  /**
   * The keys, in the order in which they fill the rows.
   */
  children: ReactNode
}
/** A drawing of a door's remote, with its lamp and its keys. */
export function RemoteBody({ isLit, children }: BodyProps) {
  const styles = remoteStyles.use()
  return (
    <View style={styles.body}>
      <View testID="lamp" style={[styles.lamp, isLit && styles.glow]} />
      <LtrView style={styles.keys}>{children}</LtrView>
    </View>
  )
}

/**
 * The widths make two keys to a row: 440 less twice 40 of padding leaves 360, and two keys of 160
 * with a gap of 28 need 348. A third would need 536 and wraps. `flexGrow` then shares out the
 * remaining 12, and a wide key takes a whole row by its basis of 100%.
 */
const remoteStyles = createStyles((colors) => ({
  body: {
    alignSelf: 'center',
    width: HorizontalSize(440),
    gap: HorizontalSize(44),
    padding: HorizontalSize(40),
    paddingBottom: HorizontalSize(90),
    borderRadius: HorizontalSize(88),
    backgroundColor: colors.cardLitBackgroundColor,
  },
  lamp: {
    alignSelf: 'center',
    width: HorizontalSize(24),
    height: HorizontalSize(24),
    borderRadius: radius.round,
    backgroundColor: colors.veilColor,
  },
  glow: { backgroundColor: '#FFB938' },
  keys: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(28) },
  key: {
    flexGrow: 1,
    flexBasis: HorizontalSize(160),
    minHeight: HorizontalSize(166),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(10),
    borderRadius: HorizontalSize(40),
    backgroundColor: colors.itemBackgroundColor,
  },
  wide: { flexBasis: '100%', minHeight: HorizontalSize(136) },
  pressed: { transform: [{ scale: 0.96 }] },
  text: { color: colors.textColor },
  lit: { color: colors.highLightTextColor },
  dead: {
    ...StyleSheet.absoluteFill,
    opacity: 0.62,
    borderRadius: HorizontalSize(40),
    backgroundColor: colors.cardLitBackgroundColor,
  },
}))
