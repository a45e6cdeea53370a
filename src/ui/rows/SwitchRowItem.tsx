/*
 * Lays out a row of an optional picture, a name with an optional description, and a `QXSwitch` at
 * the end. The row keeps no state: the switch is drawn from `iconStateOn`, and the state asked for
 * goes straight to `onPress`. Only the switch takes presses, as the rest of the row is plain
 * views.
 */
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXSwitch, type QXSwitchProps } from '../touch/QXSwitch'

/**
 * Serves twice: its values make up the type of `iconType`, and its keys become constants on the
 * component. Without `as const` the values would widen to `string`, and `iconType` would accept
 * any text.
 */
const kinds = { SWITCH: 'switch', CHECK: 'checkBox', ROUND: 'round' } as const

interface Props extends Pick<QXSwitchProps, 'iconStateOn' | 'iconStyle' | 'enable'> {
  leftText?: string
  leftTextStyle?: StyleProp<TextStyle>
  leftIcon?: Picture
  leftIconStyle?: StyleProp<ImageStyle>
  description?: string
  descriptionStyle?: StyleProp<TextStyle>
  textAndDesStyle?: StyleProp<ViewStyle>
  /** One of `SwitchRowItem.SWITCH`, `CHECK` and `ROUND`. */
  iconType: (typeof kinds)[keyof typeof kinds]
  /** Gets the state that the user asks for; the row shows what `iconStateOn` says. */
  onPress?(state: boolean): unknown
  /**
   * Applied before `style`, which wins where both set the same key.
   */
  underLineStyle?: StyleProp<ViewStyle>
  style?: StyleProp<ViewStyle>
}

/**
 * A row without `iconStateOn` shows as on. `enable` gets no default here and goes on as undefined,
 * which leaves the choice to `QXSwitch`.
 */
function Item({ leftText = '', leftIcon, description, iconType, iconStateOn = true, enable, ...props }: Props) {
  const styles = itemStyles.use()
  // `!!description` keeps an empty description from adding a second text, and with it the gap
  // above it.
  return (
    <View style={[styles.row, props.underLineStyle, props.style]}>
      {leftIcon && <QXImage source={leftIcon} style={[styles.icon, props.leftIconStyle]} />}
      <View style={[styles.texts, props.textAndDesStyle]}>
        <QXText style={[styles.name, props.leftTextStyle]}>{leftText}</QXText>
        {!!description && <QXText style={[styles.desc, props.descriptionStyle]}>{description}</QXText>}
      </View>
      <QXSwitch
        accessibilityLabel={leftText}
        type={iconType}
        {...{ iconStateOn, enable }}
        iconStyle={props.iconStyle}
        onStateChanged={props.onPress}
      />
    </View>
  )
}

/** A named row that ends in a switch, a check box or a round selector. */
export const SwitchRowItem = Object.assign(Item, kinds)

/**
 * `texts` takes the width that the picture and the switch leave, so a long name wraps instead of
 * pushing the switch out.
 */
const itemStyles = createStyles((colors) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: HorizontalSize(24),
    paddingVertical: VerticalSize(20),
    borderBottomWidth: 0.5,
    borderBottomColor: colors.borderColor,
  },
  icon: { width: Size(40), height: Size(40) },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 22 },
  desc: { color: colors.descColor, fontSize: Size(26), lineHeight: Size(36) },
}))
