/*
 * Turns an array of items into a framed list, one row for each item, with the name at the start
 * and the value and icon at the end. It keeps no state: a press goes straight to the item's own
 * handler. Without data nothing is drawn, not even the frame.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { TouchableOrView } from '../small/TouchableOrView'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from '../touch/QXImage'

/**
 * Rows are keyed by their index, so an item has no identity beyond its place in the array.
 */
export interface ArrayViewItem {
  name: string
  /**
   * Only undefined leaves it out; 0 is shown as a value.
   */
  value?: string | number
  /** By default an arrow; null for no icon. */
  rightIcon?: Picture | null
  /**
   * Passed on to the icon, and true unless it is set to false.
   */
  needRTL?: boolean
  /**
   * Gets the item itself and its index from 0, so one handler can serve several rows.
   */
  onPress?(item: ArrayViewItem, index: number): void
}

interface Props {
  data?: readonly ArrayViewItem[]
  theme?: Scheme
  /** With another type than “default” only the frame is shown. */
  type?: string
  style?: StyleProp<ViewStyle>
}

/** A framed list of names and values, made from data. */
export function QXArrayView({ data, theme, type = 'default', style }: Props) {
  // Has to stay above the early return, since hooks must run in the same order on every render.
  const styles = useStylesOf(arrayStyles, theme)
  // Anything that isn't an array counts as no data, just as an empty array does.
  if (!Array.isArray(data) || !data.length) return null
  // The check above comes first, so another type still draws nothing when there is no data.
  // `Array.isArray` loses the readonly item type, hence the cast.
  const rows = type === 'default' ? (data as readonly ArrayViewItem[]) : []
  return (
    <View style={[styles.frame, style, styles.colours]}>
      {rows.map((item, index) => (
        <TouchableOrView key={index} onPress={item.onPress && (() => item.onPress?.(item, index))} style={styles.row}>
          {index > 0 && <View style={styles.line} />}
          <QXText role="row" numberOfLines={1} style={styles.name}>
            {item.name}
          </QXText>
          <View style={styles.right}>
            {item.value !== undefined && (
              <QXText role="value" digits numberOfLines={1} style={styles.value}>
                {item.value}
              </QXText>
            )}
            {item.rightIcon !== null && (
              <QXImage
                source={item.rightIcon ?? DEVICE_SETTING_IMAGE.ITEM_ARROW}
                needRTL={item.needRTL ?? true}
                style={styles.icon}
              />
            )}
          </View>
        </TouchableOrView>
      ))}
    </View>
  )
}

/**
 * `colours` stands apart from `frame` because it is applied after the caller's `style`: a
 * background passed in there has no effect. The line lies at the top of each row but the first, so
 * n rows have n - 1 lines, and being absolute it takes no room.
 */
const arrayStyles = createStyles((colors) => ({
  frame: { overflow: 'hidden', borderRadius: radius.card },
  colours: { backgroundColor: colors.itemBackgroundColor },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(30),
    paddingVertical: VerticalSize(22),
  },
  line: {
    position: 'absolute',
    top: 0,
    start: HorizontalSize(30),
    end: 0,
    height: 1,
    backgroundColor: colors.separatorColor,
  },
  name: { flexShrink: 1, color: colors.textColor },
  right: { maxWidth: '60%', flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  value: { flexShrink: 1, color: colors.descColor },
  icon: { width: HorizontalSize(32), height: HorizontalSize(32) },
}))
