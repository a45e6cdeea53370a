import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { Group } from './Group'

interface Props {
  title?: string
  steps: readonly string[]
  /** Explains the whole, under it. */
  note?: ReactNode
}

/** What to do, one thing after another. */
export function Steps({ title, steps, note }: Props) {
  const styles = stepStyles.use()
  return (
    <Group title={title} note={note}>
      {steps.map((step, index) => (
        <View key={step} style={styles.step}>
          {steps.length > 1 && (
            <QXText role="heading" digits style={styles.number}>
              {index + 1}
            </QXText>
          )}
          <QXText role="body" style={styles.text}>
            {step}
          </QXText>
        </View>
      ))}
    </Group>
  )
}

const stepStyles = createStyles((colors) => ({
  step: { flexDirection: 'row', gap: HorizontalSize(24), padding: HorizontalSize(28) },
  number: { color: colors.highLightTextColor },
  text: { flex: 1 },
}))
