/*
 * Draws one message: a header with a picture, a title and the date, and the text below it.
 * Everything comes from props, and each prop has a default, so it can be drawn without any.
 */
import dayjs from 'dayjs'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { Bell, Info } from '../icons'
import { QXText } from '../text/QXText'
import { type Picture, QXImage } from '../touch/QXImage'

/**
 * A type that isn't listed gives undefined, and the header then begins with the title.
 */
const pictures: Record<number, Picture | undefined> = { 1: Bell, 2: Info }
/**
 * Set once, when the module is loaded. Messages without a date therefore all show that same
 * moment, and it doesn't move on when they are drawn again.
 */
const loaded = new Date()

interface Props {
  /** 1 and 2 have a picture of their own. */
  type?: number
  messageTypeStr?: string
  /**
   * Shown as month, day, hours and minutes in local time; the year is left out, so messages a year
   * apart look alike.
   */
  date?: Date
  message?: string
  style?: StyleProp<ViewStyle>
}

export function QXMessageItem({ type = 1, messageTypeStr = '', date = loaded, message = '', style }: Props) {
  const styles = messageStyles.use()
  const picture = pictures[type]
  return (
    <View style={[styles.item, style]}>
      <View style={styles.header}>
        <View style={styles.kind}>
          {picture && <QXImage source={picture} style={styles.picture} />}
          <QXText style={styles.title}>{messageTypeStr}</QXText>
        </View>
        <QXText style={styles.date}>{dayjs(date).format('MM-DD HH:mm')}</QXText>
      </View>
      <QXText style={styles.message}>{message}</QXText>
    </View>
  )
}

/**
 * The title may shrink and wrap, so a long one doesn't push the date out of the header.
 */
const messageStyles = createStyles((colors) => ({
  item: {
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.borderColor,
    backgroundColor: colors.appForegroundColor,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginStart: 10,
    paddingVertical: 10,
    paddingEnd: 10,
    borderBottomWidth: 1,
    borderColor: colors.borderColor,
  },
  kind: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  picture: { width: 20, height: 20, tintColor: colors.highLightTextColor },
  title: { flexShrink: 1, marginStart: 5, fontSize: Size(30), fontWeight: '600' },
  date: { color: colors.descColor, fontSize: Size(26) },
  message: { paddingHorizontal: 10, paddingVertical: 20, fontSize: Size(28), lineHeight: Size(42) },
}))
