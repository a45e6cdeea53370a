import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { ClickSlider } from '../../../ui/sliders/ClickSlider'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'

interface Props {
  name: string
  value: number
  min: number
  max: number
  step?: number
  unit?: string
  busy?: boolean
  isResting?: boolean
  onChoose(value: number): void
  /** A touch while it rests. */
  onResting?(): void
}

/** How much of something: its name, its amount, and a track under the thumb. One command for each release. */
export function LevelSlider(props: Props) {
  const { name, value, min, max, step = 1, unit = '', busy, isResting, onChoose, onResting } = props
  const styles = levelStyles.use()
  const [held, setHeld] = useState<number>()
  return (
    <View style={[styles.card, isResting && styles.resting]}>
      <View style={styles.line}>
        <QXText role="note" style={styles.name}>
          {name}
        </QXText>
        {busy && <Ring size={HorizontalSize(28)} color={styles.value.color as string} />}
        <QXText role="heading" digits style={styles.value}>
          {`${held ?? value}${unit}`}
        </QXText>
      </View>
      <ClickSlider
        {...{ min, max, step, value }}
        isRTL={I18n.isRTL()}
        accessibilityLabel={name}
        touchEnable={!isResting}
        disabledTouchCallback={(type) => type === 'TOUCH_DOWN' && onResting?.()}
        onChange={setHeld}
        onConfirm={(next) => {
          setHeld(undefined)
          if (next !== value) onChoose(next)
        }}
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
  resting: { opacity: 0.4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(16) },
  name: { flex: 1, color: colors.textColor },
  value: { color: colors.highLightTextColor },
}))
