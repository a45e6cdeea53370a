import { Children, type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'

interface Props {
  title?: string
  /** Explains the whole group, under it. */
  note?: ReactNode
  children?: ReactNode
}

/** Rows that belong together: one card, with a line between them. Without rows there is nothing, title included. */
export function Group({ title, note, children }: Props) {
  const styles = groupStyles.use()
  const rows = Children.toArray(children)
  if (!rows.length) return null
  return (
    <View>
      {!!title && (
        <QXText role="note" accessibilityRole="header" style={styles.title}>
          {title}
        </QXText>
      )}
      <View style={styles.card}>
        {rows.map((row, index) => (
          <View key={index}>
            {index > 0 && <View style={styles.line} />}
            {row}
          </View>
        ))}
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
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
  note: { marginTop: VerticalSize(14), marginHorizontal: HorizontalSize(30) },
}))
