import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native'
import type { Picture } from '../touch/QXImage'
import type { QXSwitchProps } from '../touch/QXSwitch'
import { QXTouchableItem } from '../touch/QXTouchableItem'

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
  underLineStyle?: StyleProp<ViewStyle>
  style?: StyleProp<ViewStyle>
}

function Item({ leftText = '', leftIcon, enable = true, iconStateOn = true, onPress, ...props }: Props) {
  return (
    <QXTouchableItem
      name={leftText}
      nameStyle={props.leftTextStyle}
      leftImage={leftIcon}
      leftImageStyle={props.leftIconStyle}
      description={props.description}
      descriptionStyle={props.descriptionStyle}
      leftStyle={props.textAndDesStyle}
      iconType={props.iconType}
      iconStateOn={iconStateOn}
      iconStyle={props.iconStyle}
      disabled={!enable}
      onPress={(state) => onPress?.(state!)}
      wrapViewStyle={[props.underLineStyle, props.style]}
    />
  )
}

/** A named row that ends in a switch, a check box or a round selector. */
export const SwitchRowItem = Object.assign(Item, kinds)
