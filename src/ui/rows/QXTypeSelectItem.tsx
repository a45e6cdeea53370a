/*
 * Adapts `QXTouchableItem` to a choice: the title becomes its name, the description goes under it
 * and an arrow stands at the end. It only maps props and adds styles, while the drawing and the
 * press are left to that item.
 */
import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native'
import { StyleSheet } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { useStylesOf } from '../small/useStylesOf'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import type { Picture } from '../touch/QXImage'
import { QXTouchableItem, type QXTouchableItemProps } from '../touch/QXTouchableItem'

/**
 * `name` is left out because `title` takes its place, and `onPress` because here it is called
 * without arguments.
 */
interface Props extends Omit<QXTouchableItemProps, 'name' | 'onPress'> {
  title: string
  desc?: string
  icon?: Picture
  onPress?(): void
  /**
   * Applied after the arrow's own style, so a width given here replaces the default.
   * `customNameStyle` and `style` work the same way on the name and the row.
   */
  customRightImageStyle?: StyleProp<ImageStyle>
  customNameStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
  theme?: Scheme
}

/** A choice that leads on, with what it means under its title. */
export function QXTypeSelectItem(props: Props) {
  // `rest` is spread last and wins over what is set here: a `rightImage` from the caller replaces
  // the arrow, and a `wrapViewStyle` replaces both the row's style and `style`.
  const { title, desc, icon, onPress, customRightImageStyle, customNameStyle, style, theme, ...rest } = props
  const styles = useStylesOf(itemStyles, theme)
  return (
    <QXTouchableItem
      name={title}
      nameStyle={[styles.name, customNameStyle]}
      description={desc}
      descriptionStyle={styles.desc}
      leftImage={icon}
      leftImageStyle={styles.icon}
      rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
      rightImageStyle={[styles.arrow, customRightImageStyle]}
      rightImageProps={{ needRTL: true }}
      wrapViewStyle={[styles.row, style]}
      onPress={onPress && (() => onPress())}
      {...rest}
    />
  )
}

/**
 * The margin is above each row only, so rows in a column stand apart without a gap after the last.
 */
const itemStyles = createStyles((colors) => ({
  row: {
    marginTop: VerticalSize(20),
    paddingHorizontal: HorizontalSize(30),
    paddingVertical: VerticalSize(20),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.borderColor,
    borderBottomColor: colors.borderColor,
    backgroundColor: colors.appForegroundColor,
  },
  name: { color: colors.textColor, fontSize: Size(32) },
  desc: { color: colors.descColor },
  icon: { tintColor: colors.textColor },
  arrow: {
    width: HorizontalSize(36),
    height: HorizontalSize(36),
    marginVertical: VerticalSize(10),
  },
}))
