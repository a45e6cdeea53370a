import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { TrackSlider } from '../../../ui/sliders/TrackSlider'
import type { TouchType } from '../../../ui/sliders/Drag'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'

interface Props {
  name: string
  /** Undefined while the device hasn't reported it. */
  value: number | undefined
  min: number
  max: number
  step?: number
  unit?: string
  busy?: boolean
  /** Whether the slider is disabled. */
  isResting?: boolean
  /** Sends the value when the finger is lifted. Until its promise is settled, the slider shows the user's value. */
  onChoose(value: number): unknown
  /** Called when the user touches the disabled slider. */
  onResting?(): void
}

/** A slider with its name and value. It sends one command when the finger is lifted. */
export function LevelSlider(props: Props) {
  const { name, value, min, max, step = 1, unit = '', busy, isResting, onChoose, onResting } = props
  const styles = levelStyles.use()
  const [held, setHeld] = useState<number>()
  const unanswered = useRef<number>(undefined)
  const shown = held ?? value
  const formatAmount = (amount: number) => `${writeNumber(amount)}${unit}`
  const sendValue = async (next: number) => {
    setHeld(next)
    if (next === unanswered.current) return // stays until the first one is answered
    if (next !== value || unanswered.current !== undefined) {
      unanswered.current = next
      await onChoose(next)
      if (unanswered.current === next) unanswered.current = undefined
    }
    setHeld((latest) => (latest === next ? undefined : latest))
  }
  const touchWhileDisabled = (type: TouchType) => {
    if (type === 'TOUCH_DOWN') onResting?.()
    else if (type !== 'TOUCH_MOVE') setHeld(undefined) // the device doesn't accept changes any more
  }
  return (
    <View style={[styles.card, isResting && styles.resting]}>
      <View style={styles.line}>
        <QXText role="note" style={styles.name}>
          {name}
        </QXText>
        {busy && <Ring size={HorizontalSize(28)} color={styles.value.color as string} />}
        <QXText role="heading" digits style={styles.value}>
          {shown === undefined ? '--' : formatAmount(shown)}
        </QXText>
      </View>
      <TrackSlider
        {...{ min, max, step }}
        value={shown ?? min}
        isRTL={I18n.isRTL()}
        accessibilityLabel={name}
        describe={formatAmount}
        touchEnable={!isResting}
        disabledTouchCallback={touchWhileDisabled}
        onChange={setHeld}
        onCancel={() => setHeld(undefined)}
        onConfirm={(next) => void sendValue(next)}
      />
    </View>
  )
}

const levelStyles = createStyles((colors) => ({
  card: {
    paddingTop: HorizontalSize(20),
    paddingBottom: HorizontalSize(8),
    paddingHorizontal: HorizontalSize(26),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  resting: pale,
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(16) },
  name: { flex: 1, color: colors.textColor },
  value: { color: colors.highLightTextColor },
}))
