/*
 * Draws four arrow keys around a centre disc and reports presses to the caller as direction
 * numbers. If the caller passes `onRelease`, a key works as long as it is held: the press begins a
 * hold and sends the direction, and the end of the press ends the hold, which leads to
 * `onRelease`. Without it, a key sends its direction once per press.
 */
import { StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { ChevronDown, ChevronLeft, ChevronRight, ChevronUp } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { shortRest, useHold } from '../../../ui/touch/useHold'
import { type Direction, directionNames } from './directions'

/**
 * `as const` keeps the numbers and places as literal types, so that they fit `Direction` and can
 * pick the style of the same name.
 */
const signs = [
  [1, ChevronUp, 'up'],
  [2, ChevronLeft, 'left'],
  [3, ChevronRight, 'right'],
  [4, ChevronDown, 'down'],
] as const

interface Props {
  onPressDirect(direction: Direction): unknown
  /** Called when the finger is lifted, for cameras that turn until they are stopped. */
  onRelease?(): unknown
  /** Makes the keys pale, as the camera can't be turned now. */
  isResting?: boolean
}
/** Four arrow keys that turn a camera. They aren't mirrored in right-to-left languages. */
export function PtzPad({ onPressDirect, onRelease, isResting }: Props) {
  const styles = padStyles.use()
  const hold = useHold(() => void onRelease?.())
  // `isResting` changes only the look. Presses still reach `onPressDirect`, so the caller decides
  // what they do meanwhile.
  return (
    <LtrView style={[styles.pad, isResting && styles.resting]}>
      {signs.map(([direction, Sign, place]) => {
        const turnCamera = () => void onPressDirect(direction)
        const startTurning = () => {
          hold.begin()
          turnCamera()
        }
        // The delay of `shortRest` gives a scroll that starts on a key time to cancel the touch
        // before the camera is told to turn.
        return (
          <QXTouchableOpacity
            key={direction}
            accessibilityLabel={I18n.t(directionNames[direction])}
            timeOutInterval={-1}
            {...(onRelease
              ? { delayPressIn: shortRest, onPressIn: startTurning, onPressOut: hold.end }
              : { onPress: turnCamera })}
            style={[styles.key, styles[place]]}
          >
            <Sign size={HorizontalSize(64)} color={styles.sign.color as string} />
          </QXTouchableOpacity>
        )
      })}
      <View style={styles.centre} />
    </LtrView>
  )
}

const padStyles = createStyles((colors) => {
  const side = HorizontalSize(400)
  const key = HorizontalSize(132)
  // Centres a key along its side: (400 − 132) / 2 = 134 before scaling. A side key ends at 132, so
  // the centre disc, which starts at 134, doesn't cover it.
  const middle = (side - key) / 2
  return {
    pad: { alignSelf: 'center', width: side, height: side, borderRadius: side, backgroundColor: colors.veilColor },
    resting: pale,
    key: { position: 'absolute', width: key, height: key, alignItems: 'center', justifyContent: 'center' },
    up: { top: 0, left: middle },
    down: { bottom: 0, left: middle },
    left: { left: 0, top: middle },
    right: { right: 0, top: middle },
    centre: {
      position: 'absolute',
      top: middle,
      left: middle,
      width: key,
      height: key,
      borderRadius: radius.round,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.separatorColor,
      backgroundColor: colors.itemBackgroundColor,
      pointerEvents: 'none',
    },
    sign: { color: colors.textColor },
  }
})
