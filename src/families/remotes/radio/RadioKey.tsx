import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { CircleProgressView, type CircleProgressViewHandle } from '../../../ui/charts/CircleProgressView'
import { QXText } from '../../../ui/text/QXText'
import { type Drawing, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getKeyColors } from '../shared/keyColors'

const ring = 84
const full = 10
/** A ring that fills while the key is held, until the key begins to learn. */
function HoldRing({ duration }: { duration: number }) {
  const handle = useRef<CircleProgressViewHandle>(null)
  useEffect(() => handle.current?.setProgress(full), [])
  return <CircleProgressView ref={handle} radius={HorizontalSize(ring)} circleWidth={4} {...{ duration }} />
}

interface Props {
  label: string
  image?: Drawing
  /** In place of a picture. */
  text?: string
  isLearned: boolean
  /** How long it has to be held until it learns a new code, in ms. */
  holdTime: number
  onPressIn(): void
  onPressOut(): void
  onPress(): void
  /** Whether its code is being sent. */
  busy?: boolean
  /** Whether the label is hidden, because a text beside the key says the same. */
  isBare?: boolean
}

/** A key of a radio remote. It is filled once the hub knows its code; held, it learns a new one. */
export function RadioKey(props: Props) {
  const { label, image, text, isLearned, holdTime, onPressIn, onPressOut, onPress, isBare } = props
  const styles = radioStyles.use()
  const [isHeld, setHeld] = useState(false)
  const setDown = (isDown: boolean) => {
    setHeld(isDown)
    if (isDown) onPressIn()
    else onPressOut()
  }
  const isLit = isHeld || props.busy
  const mark = isLit || isLearned ? styles.learnedMark : styles.newMark
  return (
    <QXTouchableOpacity
      aria-busy={props.busy}
      accessibilityLabel={isLearned ? label : `${label}, ${I18n.t('RF_NOT_LEARNED')}`}
      activeOpacity={1}
      timeOutInterval={-1}
      onPressIn={() => setDown(true)}
      onPressOut={() => setDown(false)}
      onPress={onPress}
      onLongPress={() => undefined} // without it, letting go after a hold would send the code
      style={styles.touch}
    >
      <View style={styles.frame}>
        {isHeld && (
          <View style={styles.ring}>
            <HoldRing duration={holdTime} />
          </View>
        )}
        <View style={[styles.key, isLearned ? styles.learned : styles.new, isLit && styles.held]}>
          {image && <QXImage source={image} style={[styles.icon, { tintColor: mark.color as string }]} />}
          {!!text && (
            <QXText role="heading" style={mark}>
              {text}
            </QXText>
          )}
        </View>
      </View>
      {!isBare && (
        <QXText role="note" numberOfLines={2} style={styles.label}>
          {label}
        </QXText>
      )}
    </QXTouchableOpacity>
  )
}

const radioStyles = createStyles((colors) => {
  const { key, mark, held } = getKeyColors(colors)
  return {
    touch: { flex: 1, alignItems: 'center', gap: HorizontalSize(12) },
    frame: { width: HorizontalSize(2 * ring), height: HorizontalSize(2 * ring), justifyContent: 'center' },
    ring: { position: 'absolute', top: 0, start: 0 },
    key: {
      alignSelf: 'center',
      width: HorizontalSize(132),
      height: HorizontalSize(132),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.round,
    },
    learned: { backgroundColor: key },
    new: { borderWidth: 2, borderStyle: 'dashed', borderColor: colors.controlColor },
    held: { borderWidth: 0, ...held },
    icon: { width: HorizontalSize(52), height: HorizontalSize(52) },
    learnedMark: { color: mark },
    newMark: { color: colors.descColor },
    label: { color: colors.textColor, textAlign: 'center' },
  }
})
