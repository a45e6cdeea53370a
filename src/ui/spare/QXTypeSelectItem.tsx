/*
 * Presets a `QXTouchableItem` as a rounded card with a title, an explanation, an icon and an
 * arrow. The row's own props are translated to those of the item, and the styles come from the
 * sheet below together with `theme`. Other props pass through unchanged.
 */
import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { useStylesOf } from '../small/useStylesOf'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import type { Picture } from '../touch/QXImage'
import { QXTouchableItem, type QXTouchableItemProps } from '../touch/QXTouchableItem'

/**
 * `name` and `onPress` are taken out because the row fills them itself, from `title` and from a
 * callback without arguments.
 */
interface Props extends Omit<QXTouchableItemProps, 'name' | 'onPress'> {
  title: string
  desc?: string
  icon?: Picture
  onPress?(): void
  customRightImageStyle?: StyleProp<ImageStyle>
  customNameStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
  theme?: Scheme
}

/** A row with a title and an explanation, for a list in which the user chooses a kind of something. */
export function QXTypeSelectItem(props: Props) {
  const { title, desc, icon, onPress, customRightImageStyle, customNameStyle, style, theme, ...rest } = props
  const styles = useStylesOf(itemStyles, theme)
  // `rest` is spread last, so a prop in it replaces the preset as a whole: `rightImageProps={{}}`
  // also removes `needRTL` from the arrow. `onPress` is wrapped only if given, so the item gets
  // `undefined` and not an empty function; the wrapper drops any argument.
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
      wrapViewStyle={[styles.item, style]}
      onPress={onPress && (() => onPress())}
      {...rest}
    />
  )
}

const itemStyles = createStyles((colors) => ({
  item: {
    marginTop: VerticalSize(20),
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  name: { color: colors.textColor },
  desc: { color: colors.descColor },
  icon: { tintColor: colors.descColor },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
}))
