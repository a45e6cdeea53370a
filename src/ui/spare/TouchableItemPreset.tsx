/*
 * Builds list rows whose right end follows from a type and a selected flag. The type picks a pair
 * of pictures and a size, the flag picks one of the pair, and the theme supplies the colours. The
 * result is handed to the general touchable row. The state belongs to the caller: nothing here
 * flips `isSelected` on a press.
 */
import { memo } from 'react'
import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native'
import { getThemeColor, type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { typeStyle } from '../../core/look/type'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { mark } from '../touch/drawings'
import { TickBox } from '../touch/marks'
import type { Picture } from '../touch/QXImage'
import { QXTouchableItem, type QXTouchableItemProps } from '../touch/QXTouchableItem'

/** What a row ends in: an arrow, a check box, a tick or a switch. */
export const TouchableItemType = { BUTTON: 'BUTTON', CHECKBOX: 'CHECKBOX', CHECK: 'CHECK', SWITCH: 'SWITCH' } as const
export type TouchableItemType = keyof typeof TouchableItemType

const PADDING_LEFT = 15
/** Space before the content of these rows, in points. */
export const getPaddingLeft = () => PADDING_LEFT

/**
 * Only types whose picture isn't 15 by 15 are listed; the style function falls back to that size
 * for BUTTON.
 */
const rightSizes: Partial<Record<TouchableItemType, [width: number, height: number]>> = {
  CHECKBOX: [24, 24],
  CHECK: [24, 24],
  SWITCH: [50, 24],
}

function createTouchableItemStyle(scheme: Scheme, type: TouchableItemType) {
  const { itemBackgroundColor, textColor, descColor } = getThemeColor(scheme)
  const [width, height] = rightSizes[type] ?? [15, 15]
  return {
    item: {
      minHeight: 60,
      borderBottomWidth: 0,
      paddingLeft: PADDING_LEFT,
      paddingRight: 15,
      paddingVertical: 10,
      backgroundColor: itemBackgroundColor,
    },
    itemLeft: { flex: 1 },
    leftImage: { marginEnd: 10 },
    itemName: { flexShrink: 1, marginStart: 0, ...typeStyle('row'), color: textColor },
    itemDescription: { flexShrink: 1, ...typeStyle('note'), color: descColor },
    itemRight: { justifyContent: 'flex-end' },
    itemValue: { flexShrink: 1, marginStart: 10, ...typeStyle('value'), color: descColor },
    rightImage: { width, height, marginStart: 10 },
    iconReset: { width: 0, height: 0, marginStart: 0 },
  } as const
}
/** The styles of a row that ends in this type of picture. */
export const getTouchableItemStyle = (scheme: Scheme, type: TouchableItemType = 'BUTTON') =>
  createTouchableItemStyle(scheme, type)

const { ITEM_ARROW, ITEM_SELECT, ITEM_SWITCH_ON, ITEM_SWITCH_OFF, ICON_CHECKABLE } = DEVICE_SETTING_IMAGE
/**
 * The selected flag is the index, so the off picture must stay first. BUTTON has the same picture
 * twice and thus ignores the flag, while CHECK has none when off.
 */
const presets: Record<TouchableItemType, [off: Picture | undefined, on: Picture]> = {
  BUTTON: [ITEM_ARROW, ITEM_ARROW],
  CHECKBOX: [ICON_CHECKABLE, mark(TickBox, true)],
  CHECK: [undefined, ITEM_SELECT],
  SWITCH: [ITEM_SWITCH_OFF, ITEM_SWITCH_ON],
}

type Handed = 'name' | 'value' | 'description' | 'leftImage' | 'rightImage' | 'disabled' | 'onPress' | 'rightPress'
interface Props extends Pick<QXTouchableItemProps, Handed> {
  type?: TouchableItemType
  isSelected?: boolean
  wrapViewStyle?: StyleProp<ViewStyle>
  valueStyle?: StyleProp<TextStyle>
  rightImageStyle?: StyleProp<ImageStyle>
}

/** A list row that ends in an arrow, a check box, a tick or a switch. */
export const TouchableItemPreset = memo(function TouchableItemPreset({ type, isSelected, ...props }: Props) {
  // Without a type the styles are those of BUTTON, but no preset picture is chosen.
  const styles = getTouchableItemStyle(useQXColorScheme(), type)
  // A picture from the caller wins over the preset. For example, CHECK with `isSelected` true
  // takes entry 1, by default at 24 by 24; when false, entry 0 is undefined and `iconReset`
  // shrinks the picture's size and start margin to 0.
  const rightImage = props.rightImage ?? (type && presets[type][isSelected ? 1 : 0])
  // The caller's props are spread first because the combined styles after them must win; otherwise
  // a bare `wrapViewStyle` would replace the row's own style.
  return (
    <QXTouchableItem
      {...props}
      rightImage={rightImage}
      rightImageProps={{ needRTL: type === 'BUTTON' }}
      wrapViewStyle={[styles.item, props.wrapViewStyle]}
      leftStyle={styles.itemLeft}
      nameStyle={styles.itemName}
      descriptionStyle={styles.itemDescription}
      rightStyle={styles.itemRight}
      valueStyle={[styles.itemValue, props.valueStyle]}
      leftImageStyle={styles.leftImage}
      rightImageStyle={rightImage ? [styles.rightImage, props.rightImageStyle] : styles.iconReset}
    />
  )
})
