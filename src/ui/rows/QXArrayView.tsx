import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { TouchableOrView } from '../small/TouchableOrView'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from '../touch/QXImage'

export interface ArrayViewItem {
  name: string
  value?: string | number
  /** Null for none. */
  rightIcon?: Picture | null
  needRTL?: boolean
  onPress?(item: ArrayViewItem, index: number): void
}

interface Props {
  data?: readonly ArrayViewItem[]
  theme?: Scheme
  /** Any other type draws the frame alone. */
  type?: string
  style?: StyleProp<ViewStyle>
}

/** A framed list of names and values, made from data. */
export function QXArrayView({ data, theme, type = 'default', style }: Props) {
  const styles = useStylesOf(arrayStyles, theme)
  if (!Array.isArray(data) || !data.length) return null
  const rows = type === 'default' ? (data as readonly ArrayViewItem[]) : []
  return (
    <View style={[styles.frame, style, styles.colours]}>
      {rows.map((item, index) => (
        <TouchableOrView
          key={index}
          onPress={item.onPress && (() => item.onPress?.(item, index))}
          style={[styles.row, index < rows.length - 1 && styles.line]}
        >
          <QXText numberOfLines={1} style={styles.name}>
            {item.name}
          </QXText>
          <View style={styles.right}>
            {item.value !== undefined && <QXText style={styles.value}>{item.value}</QXText>}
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

const arrayStyles = createStyles((colors) => ({
  frame: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  colours: {
    backgroundColor: colors.appForegroundColor,
    borderTopColor: colors.borderColor,
    borderBottomColor: colors.borderColor,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: HorizontalSize(30),
    paddingVertical: VerticalSize(30),
  },
  line: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.borderColor },
  name: { flex: 3, color: colors.textColor, fontSize: Size(32) },
  right: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: HorizontalSize(8) },
  value: { color: colors.descColor, fontSize: Size(26) },
  icon: { width: HorizontalSize(30), height: HorizontalSize(30) },
}))
