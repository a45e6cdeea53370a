/*
 * Draws a card from a message's kind, date and text, any of which may be left out. The type picks
 * a picture from a table, and dayjs turns the date into month, day, hour and minute, without the
 * year. The card keeps no state and handles no presses.
 */
import dayjs from 'dayjs'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { Bell, Info } from '../icons'
import { QXText } from '../text/QXText'
import { type Picture, QXImage } from '../touch/QXImage'

/**
 * The value type includes `undefined` so that a lookup has to be checked: type 3 finds nothing,
 * and the header then starts with the title.
 */
const pictures: Record<number, Picture | undefined> = { 1: Bell, 2: Info }
/** The date of a message without one: when the app was started. */
const defaultDate = new Date()

interface Props {
  /** 1 and 2 have a picture of their own. */
  type?: number
  messageTypeStr?: string
  date?: Date
  message?: string
  style?: StyleProp<ViewStyle>
}

/** A message with its kind and date. */
export function QXMessageItem({ type = 1, messageTypeStr = '', date = defaultDate, message = '', style }: Props) {
  const styles = messageStyles.use()
  const picture = pictures[type]
  // Month 3, day 5 at 9:07 local time is shown as `03-05 09:07`.
  return (
    <View style={[styles.item, style]}>
      <View style={styles.header}>
        <View style={styles.kind}>
          {picture && <QXImage source={picture} style={styles.picture} />}
          <QXText role="heading" style={styles.title}>
            {messageTypeStr}
          </QXText>
        </View>
        <QXText role="note" digits style={styles.date}>
          {dayjs(date).format('MM-DD HH:mm')}
        </QXText>
      </View>
      <QXText role="body">{message}</QXText>
    </View>
  )
}

/**
 * `kind` and `title` may shrink, so a long title wraps instead of pushing the date out of the
 * card. `date` is held left to right, which keeps month, day and time in order on a right-to-left
 * page.
 */
const messageStyles = createStyles((colors) => ({
  item: {
    gap: VerticalSize(14),
    paddingVertical: VerticalSize(24),
    paddingHorizontal: HorizontalSize(30),
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: HorizontalSize(20) },
  kind: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  picture: { width: HorizontalSize(40), height: HorizontalSize(40), tintColor: colors.highLightTextColor },
  title: { flexShrink: 1 },
  date: { writingDirection: 'ltr' },
}))
