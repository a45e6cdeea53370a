import { Children, isValidElement, type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'

interface Props {
  title?: string
  /** Explanation below the group. */
  note?: ReactNode
  children?: ReactNode
}

/** The title above a card or a list. */
export function GroupTitle({ text }: { text: string }) {
  return (
    <QXText role="note" accessibilityRole="header" style={groupStyles.use().title}>
      {text}
    </QXText>
  )
}

/** Explanation of a whole page, above its first card. */
export const PageNote = ({ children }: { children: ReactNode }) => (
  <QXText role="note" style={groupStyles.use().pageNote}>
    {children}
  </QXText>
)

/** A card of rows with lines between them. Without rows nothing is shown, not even the title. */
export function Group({ title, note, children }: Props) {
  const styles = groupStyles.use()
  const rows = Children.toArray(children)
  if (!rows.length) return null
  return (
    <View>
      {!!title && <GroupTitle text={title} />}
      <View style={styles.card}>
        <View style={styles.rows}>
          {rows.map((row, index) => (
            // with its own key, a row keeps its state when one above it is removed
            <View key={(isValidElement(row) && row.key) || index} style={styles.row}>
              {row}
              <View style={styles.line} />
            </View>
          ))}
        </View>
      </View>
      {!!note && (
        <QXText role="note" style={styles.note}>
          {note}
        </QXText>
      )}
    </View>
  )
}

const groupStyles = createStyles((colors) => ({
  title: { marginBottom: VerticalSize(14), marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  card: { overflow: 'hidden', borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor },
  rows: { marginTop: -1 }, // the line above the first row that renders anything lies outside the card
  row: { overflow: 'hidden' }, // hides the line of a row that renders nothing
  line: {
    position: 'absolute',
    top: 0,
    start: HorizontalSize(30),
    end: 0,
    height: 1,
    backgroundColor: colors.separatorColor,
  },
  note: { marginTop: VerticalSize(14), marginHorizontal: HorizontalSize(30) },
  pageNote: { marginHorizontal: HorizontalSize(30) },
}))
