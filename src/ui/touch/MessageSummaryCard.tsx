import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from './DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from './QXImage'
import { QXTouchableOpacity } from './QXTouchableOpacity'

interface Props {
  iconSource: Picture
  hasRedPoint?: boolean
  title: string
  time: string
  desc: string
  showRightArrow?: boolean
  onPressDetail?(): void
  wrapStyle?: StyleProp<ViewStyle>
}

/** A message in a few words. */
export function MessageSummaryCard({ iconSource, hasRedPoint, title, time, desc, ...props }: Props) {
  const styles = cardStyles.use()
  const { onPressDetail } = props
  const content = (
    <>
      <View style={styles.iconColumn}>
        <QXImage source={iconSource} style={styles.icon} />
        {hasRedPoint && <View style={styles.dot} />}
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <QXText numberOfLines={1} style={styles.title}>
            {title}
          </QXText>
          <QXText style={styles.time}>{time}</QXText>
        </View>
        <View style={styles.foot}>
          <QXText style={styles.desc}>{desc}</QXText>
          {props.showRightArrow && <QXImage needRTL source={DEVICE_SETTING_IMAGE.ITEM_ARROW} style={styles.arrow} />}
        </View>
      </View>
    </>
  )
  const style = [styles.card, props.wrapStyle]
  if (!onPressDetail) return <View style={style}>{content}</View>
  return (
    <QXTouchableOpacity onPress={onPressDetail} style={style}>
      {content}
    </QXTouchableOpacity>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    flexDirection: 'row',
    marginBottom: HorizontalSize(24),
    paddingStart: HorizontalSize(18),
    paddingEnd: HorizontalSize(22),
    paddingVertical: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  iconColumn: { alignSelf: 'flex-start', marginEnd: HorizontalSize(24) },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72) },
  dot: {
    position: 'absolute',
    top: 0,
    end: 0,
    width: HorizontalSize(12),
    height: HorizontalSize(12),
    borderRadius: radius.round,
    backgroundColor: colors.errorTextColor,
  },
  texts: { flex: 1 },
  head: { minHeight: VerticalSize(40), flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, ...typeStyle('heading') },
  time: { ...typeStyle('small'), color: colors.placeholderColor },
  foot: { flexDirection: 'row', marginTop: 4 },
  desc: { flex: 1, ...typeStyle('note'), color: colors.descColor },
  arrow: { width: Size(30), height: Size(30), marginTop: 5 },
}))
