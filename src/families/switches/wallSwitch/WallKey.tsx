/*
 * Renders one key as a touchable square with a lamp in it, and its name below unless it is the
 * only key. The parent passes in what is on and what should look lit, while the thing itself comes
 * from `useDetail`. A press goes to `toggleThing`, and the key holds no state of its own: while
 * `isBusy` is true for the outlet, a ring takes the lamp's place.
 */
import { colord } from 'colord'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleThing } from '../../../things/command/toggleThing'
import { useDetail } from '../../../things/detail/detailScreen'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { noColor } from './protocol'

interface Props {
  outlet: number
  /**
   * Leaves waiting presses out. Only `aria-checked` uses it, so a screen reader can announce a
   * different state from the one drawn with `isLit`.
   */
  isOn: boolean
  /** Includes presses that haven't been answered yet. */
  isLit: boolean
  /** Colour of the light behind the key. */
  color: string
  /** The switch has one key, which needs no name. */
  isAlone?: boolean
}

/** Draws a key of the wall switch with its light. */
export const WallKey = observer(function WallKey({ outlet, isOn, isLit, color, isAlone }: Props) {
  const styles = keyStyles.use()
  const { thing } = useDetail()
  const name = isAlone ? thing.name : DeviceHelper.getDeviceChannelName(thing, outlet)
  // No tint is drawn while the thing is offline, nor for `noColor`, which also stands for effects
  // that lack one of r, g and b.
  const isDark = color === noColor || !DeviceHelper.isOnline(thing)
  const light = isDark ? undefined : colord(color)
  // The glass is tinted whether lit or not: `rgb(0, 0, 255)` gets an alpha of 0.4 when lit and
  // 0.14 otherwise. `alpha` returns a new colour, so `light` stays unchanged for the lamp.
  const glow = light && { backgroundColor: light.alpha(isLit ? 0.4 : 0.14).toRgbString() }
  // Comes after `lampOn` in the style list, so it replaces the neutral fill. If it is undefined, a
  // lit lamp keeps that fill and still looks on.
  const lamp = light && { backgroundColor: light.toRgbString(), borderColor: light.darken(0.2).toRgbString() }
  return (
    <View style={styles.place}>
      <QXTouchableOpacity
        accessibilityRole="switch"
        accessibilityLabel={name}
        aria-checked={isOn}
        aria-busy={isBusy(thing, outlet)}
        activeOpacity={0.85}
        timeOutInterval={-1}
        style={[styles.ring, isAlone ? styles.large : styles.small]}
        onPress={() => void toggleThing(thing, outlet)}
      >
        <View style={[styles.glass, glow]}>
          {isBusy(thing, outlet) ? (
            <Ring size={HorizontalSize(36)} color={styles.busy.color} />
          ) : (
            <View style={[styles.lamp, isLit && [styles.lampOn, lamp]]} />
          )}
        </View>
      </QXTouchableOpacity>
      {!isAlone && (
        <QXText role="note" numberOfLines={2} style={[styles.name, isLit && styles.lit]}>
          {name}
        </QXText>
      )}
    </View>
  )
})

const keyStyles = createStyles((colors) => ({
  place: { alignItems: 'center', gap: HorizontalSize(18) },
  ring: {
    padding: HorizontalSize(12),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  small: { width: HorizontalSize(200), height: HorizontalSize(200) },
  large: { width: HorizontalSize(440), height: HorizontalSize(440) },
  glass: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.field,
    backgroundColor: colors.inputColor,
  },
  lamp: {
    width: HorizontalSize(44),
    height: HorizontalSize(44),
    borderRadius: radius.mark,
    borderWidth: 2,
    borderColor: colors.controlColor,
  },
  /** Filled when on, as the light may be dark or its colour hard to see. */
  lampOn: { backgroundColor: colors.descColor, borderColor: colors.descColor },
  busy: { color: colors.textColor },
  name: { maxWidth: HorizontalSize(210), textAlign: 'center' },
  lit: { color: colors.textColor },
}))
