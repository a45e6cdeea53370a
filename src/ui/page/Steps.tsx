import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { Group } from './Group'

interface GroupProps {
  title?: string
  /** Explanation below the lines. */
  note?: ReactNode
}

interface LinesProps extends GroupProps {
  lines: readonly string[]
  /** The mark before a line; a single line has none. */
  mark(place: number): ReactNode
}

/** Texts to read one after another, each behind its mark. */
export function MarkedLines({ lines, mark, ...group }: LinesProps) {
  const styles = lineStyles.use()
  return (
    <Group {...group}>
      {lines.map((line, place) => (
        <View key={line} style={styles.line}>
          {lines.length > 1 && mark(place)}
          <QXText role="body" style={styles.text}>
            {line}
          </QXText>
        </View>
      ))}
    </Group>
  )
}

/** A numbered list of things to do. */
export function Steps({ steps, ...group }: GroupProps & { steps: readonly string[] }) {
  const { number } = lineStyles.use()
  const mark = (place: number) => (
    <QXText role="heading" digits style={number}>
      {place + 1}
    </QXText>
  )
  return <MarkedLines lines={steps} mark={mark} {...group} />
}

/** A list of hints, with a dot before each. */
export function Hints({ hints, ...group }: GroupProps & { hints: readonly string[] }) {
  const { point } = lineStyles.use()
  return <MarkedLines lines={hints} mark={() => <View style={point} />} {...group} />
}

const lineStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', gap: HorizontalSize(24), padding: HorizontalSize(28) },
  number: { color: colors.highLightTextColor },
  point: {
    width: HorizontalSize(10),
    height: HorizontalSize(10),
    marginTop: VerticalSize(16),
    borderRadius: radius.round,
    backgroundColor: colors.descColor,
  },
  text: { flex: 1 },
}))
