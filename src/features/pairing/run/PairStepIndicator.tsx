/*
 * Draws one row for each entry of `data`, with a mark that follows the row's status and its text
 * beside it. It keeps no state: the caller passes new statuses, such as the `rows` of a `PairRun`,
 * and the marks and colours follow from them.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { CircleCheck } from '../../../ui/icons'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import type { RowStatus } from './PairRun'

interface Props {
  /**
   * The text is also the React key, so two rows of one list mustn't have the same text.
   */
  data: readonly { text: string; status: RowStatus }[]
  /** Style of every row. */
  lineHeight?: StyleProp<ViewStyle>
}

/** Lists the steps of adding a device: those that are done, the present one and those to come. */
export function PairStepIndicator({ data, lineHeight }: Props) {
  const styles = rowStyles.use()
  // Equals the width of the `mark` box, so the check fills it.
  const size = HorizontalSize(40)
  // Without rows, the padding and background of the card would still show as an empty box.
  if (!data.length) return null
  return (
    <View style={styles.rows}>
      {data.map(({ text, status }) => (
        <View key={text} accessibilityState={{ busy: status === 'START' }} style={[styles.row, lineHeight]}>
          <View style={styles.mark}>
            {status === 'READY' && <View style={styles.dot} />}
            {status === 'START' && <Spinner size="small" />}
            {status === 'END' && <CircleCheck size={size} color={styles.reached.color} />}
          </View>
          <QXText style={[styles.text, status === 'READY' ? styles.ahead : styles.reached]}>{text}</QXText>
        </View>
      ))}
    </View>
  )
}
/** All statuses of a row. No page uses it. */
PairStepIndicator.PAIR_STATUS = { READY: 'READY', START: 'START', END: 'END' } as const

/**
 * `mark` has a fixed size, so the text stays in place when the small dot gives way to the spinner
 * or the check. A running row already has the colour of a finished one; only rows to come use
 * `ahead`.
 */
const rowStyles = createStyles((colors) => ({
  rows: {
    alignSelf: 'stretch',
    borderRadius: radius.card,
    padding: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24), minHeight: VerticalSize(76) },
  mark: { width: HorizontalSize(40), height: HorizontalSize(40), alignItems: 'center', justifyContent: 'center' },
  dot: {
    width: HorizontalSize(10),
    height: HorizontalSize(10),
    borderRadius: radius.round,
    backgroundColor: colors.circleBackColor,
  },
  text: { flex: 1 },
  ahead: { color: colors.descColor },
  reached: { color: colors.highLightTextColor },
}))
