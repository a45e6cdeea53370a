import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Lock } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getKeyColors } from '../shared/keyColors'

interface KeyProps {
  text: string
  icon: typeof Lock
  isOn?: boolean
  disabled?: boolean
  /** It fills its row. */
  isWide?: boolean
  onPress(): void
}

/** One key of a door's remote. It gives way under the finger. */
export function RemoteKey({ text, icon: Icon, isOn, disabled, isWide, onPress }: KeyProps) {
  const styles = remoteStyles.use()
  const colors = getKeyColors(useQXColorScheme())
  const [held, setHeld] = useState(false)
  const isLit = isOn || held
  const color = isLit ? styles.lit.color : colors.mark
  return (
    <QXTouchableOpacity
      accessibilityLabel={text}
      aria-pressed={isOn}
      activeOpacity={1}
      timeOutInterval={-1}
      disabled={disabled}
      disabledStyle={[styles.dead, { backgroundColor: colors.key }]}
      style={[
        styles.key,
        isWide && styles.wide,
        { backgroundColor: colors.raised },
        held ? styles.pressed : styles.released,
      ]}
      onPressIn={() => setHeld(true)}
      onPressOut={() => setHeld(false)}
      onPress={onPress}
    >
      <Icon size={HorizontalSize(52)} color={color} />
      <QXText role="small" numberOfLines={1} style={{ color: isLit ? color : colors.quiet }}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

interface BodyProps {
  /** Its lamp glows. */
  isLit: boolean
  children: ReactNode
}
export function RemoteBody({ isLit, children }: BodyProps) {
  const styles = remoteStyles.use()
  const colors = getKeyColors(useQXColorScheme())
  return (
    <View style={[styles.body, { backgroundColor: colors.key }]}>
      <View testID="lamp" style={[styles.lamp, { backgroundColor: colors.raised }, isLit && styles.glow]} />
      <LtrView style={styles.keys}>{children}</LtrView>
    </View>
  )
}

const remoteStyles = createStyles(() => ({
  body: {
    alignSelf: 'center',
    width: HorizontalSize(440),
    gap: HorizontalSize(44),
    padding: HorizontalSize(40),
    paddingBottom: HorizontalSize(90),
    borderRadius: HorizontalSize(88),
    boxShadow: '0 14px 34px rgba(0,0,0,0.22), inset 0 1px 1px rgba(255,255,255,0.16)',
  },
  lamp: { alignSelf: 'center', width: HorizontalSize(20), height: HorizontalSize(20), borderRadius: radius.round },
  glow: { backgroundColor: '#7CF0A8', boxShadow: '0 0 14px 3px rgba(124,240,168,0.75)' },
  keys: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(28) },
  key: {
    flexGrow: 1,
    flexBasis: HorizontalSize(160),
    minHeight: HorizontalSize(166),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(10),
    borderRadius: HorizontalSize(40),
  },
  wide: { flexBasis: '100%', minHeight: HorizontalSize(136) },
  released: { boxShadow: '0 4px 8px rgba(0,0,0,0.3), inset 0 1px 0 rgba(255,255,255,0.14)' },
  pressed: { transform: [{ scale: 0.96 }], boxShadow: 'inset 0 2px 5px rgba(0,0,0,0.35)' },
  lit: { color: '#7CF0A8' },
  dead: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    opacity: 0.62,
    borderRadius: HorizontalSize(40),
  },
}))
