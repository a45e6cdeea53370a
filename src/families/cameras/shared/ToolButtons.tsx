import { type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { columnWidth, HorizontalSize } from '../../../core/look/measures'
import { litTile, pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import type { Drawing } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** Something to do with a camera, such as talking or taking a photo, shown as a round button or a tile. */
export interface ToolProps {
  name: string
  icon: Drawing
  /** The tool is on. */
  isOn?: boolean
  busy?: boolean
  /** A press while the tool is busy cancels its work. */
  pressesWhileBusy?: boolean
  /** The tool can't be used now, as it needs a picture and there is none. */
  isResting?: boolean
  /** The most important tool, drawn larger. */
  isLarge?: boolean
  /** Lies on the picture, drawn in white. */
  isFloating?: boolean
  onPress(): unknown
}

/** The props that all tools share: press and accessibility. */
const describePress = ({ name, isOn, busy, pressesWhileBusy, isResting, onPress }: ToolProps) => ({
  accessibilityLabel: name,
  'aria-pressed': isOn,
  'aria-busy': busy,
  'aria-disabled': isResting,
  timeOutInterval: -1,
  onPress: () => (!busy || pressesWhileBusy) && onPress(),
})

/** A round button below the picture, or on it. */
export function ToolButton(props: ToolProps) {
  const { name, icon: Icon, isOn, busy, isResting, isLarge, isFloating } = props
  const styles = toolStyles.use()
  const size = isLarge ? 76 : 52
  const color = isFloating || (isOn && isLarge) ? 'white' : ((isOn ? styles.chosen : styles.icon).color as string)
  return (
    <QXTouchableOpacity
      {...describePress(props)}
      style={[
        styles.tool,
        !isFloating && styles.share,
        !isFloating && isLarge && styles.largeShare,
        isResting && styles.resting,
      ]}
    >
      <View style={isLarge && [styles.halo, isOn && styles.heard]}>
        <View
          style={[
            styles.key,
            { width: size, height: size },
            isLarge && styles.large,
            isLarge && isOn && styles.talking,
            isFloating && !isLarge && (isOn ? styles.talking : styles.floating),
            isOn && !isFloating && !isLarge && styles.on,
          ]}
        >
          {busy ? (
            <Ring size={size / 2} color={isLarge ? 'white' : color} />
          ) : (
            <Icon size={isLarge ? 32 : 22} color={isLarge ? 'white' : color} strokeWidth={1.8} />
          )}
        </View>
      </View>
      {!isFloating && (
        <View style={styles.caption}>
          <QXText role="small" numberOfLines={2} style={[styles.name, isOn && styles.chosen]}>
            {name}
          </QXText>
        </View>
      )}
    </QXTouchableOpacity>
  )
}

/** The grid of the less important tools, made of `ToolTile`s. */
export function ToolGrid({ children }: { children: ReactNode }) {
  return <View style={toolStyles.use().grid}>{children}</View>
}
/** A less important tool: a tile with icon and name. */
export function ToolTile(props: ToolProps) {
  const { name, icon: Icon, isOn, busy, isResting } = props
  const styles = toolStyles.use()
  const { color } = isOn ? styles.chosen : styles.icon
  return (
    <QXTouchableOpacity {...describePress(props)} style={[styles.tile, isOn && styles.on, isResting && styles.resting]}>
      {busy ? <Ring size={22} color={color as string} /> : <Icon size={22} color={color as string} strokeWidth={1.8} />}
      <QXText role="small" numberOfLines={2} style={[styles.name, isOn && styles.chosen]}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

const alarm = '#E5484D'
const toolStyles = createStyles((colors) => ({
  tool: { alignItems: 'center', gap: HorizontalSize(12) },
  /** Buttons below the picture are equally wide. */
  share: { flex: 1 },
  largeShare: { flex: 1.5 },
  halo: { padding: 4, borderRadius: radius.round, borderWidth: 3, borderColor: 'transparent' },
  /** The camera plays what the phone's microphone hears. */
  heard: { borderColor: alarm },
  key: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  large: { backgroundColor: colors.buttonBackgroundColor },
  talking: { backgroundColor: alarm },
  floating: { backgroundColor: 'rgba(16,19,23,0.55)' },
  on: litTile(colors),
  resting: pale,
  icon: { color: colors.textColor },
  chosen: { color: colors.highLightTextColor },
  name: { textAlign: 'center', color: colors.textColor },
  /** As high as one line, so that the buttons stay aligned. A second line overlaps the gap below. */
  caption: { alignSelf: 'stretch', alignItems: 'center', marginHorizontal: -3, height: HorizontalSize(33) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  tile: {
    width: (columnWidth() - 2 * HorizontalSize(30) - 2 * HorizontalSize(20)) / 3 - 0.1,
    minHeight: 84,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(14),
    paddingVertical: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(6),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
