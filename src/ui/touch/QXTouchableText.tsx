import type { ReactNode } from 'react'
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { type Picture, QXImage, type QXImageProps } from './QXImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from './QXTouchableOpacity'

type Side = 'left' | 'right' | 'top' | 'bottom'
type SideProps = { [S in Side as `${S}Text`]?: string | number } & { [S in Side as `${S}Icon`]?: Picture | null } & {
  [S in Side as `${S}Comp`]?: ReactNode
} & { [S in Side as `${S}Style`]?: StyleProp<TextStyle> } & {
  [S in Side as `${S}TextStyle`]?: StyleProp<TextStyle>
} & {
  [S in Side as `${S}IconStyle`]?: StyleProp<ImageStyle>
}

/** A named set of styles; a caller may copy one and replace a part of it. */
export type TouchableTextStyles = { style?: StyleProp<ViewStyle>; wrapStyle?: StyleProp<ViewStyle> } & {
  textStyle?: StyleProp<TextStyle>
} & { [S in Side as `${S}TextStyle`]?: StyleProp<TextStyle> } & {
  [S in Side as `${S}IconStyle`]?: StyleProp<ImageStyle>
}

export interface QXTouchableTextProps extends SideProps, Omit<QXTouchableOpacityProps, 'style'> {
  styles?: TouchableTextStyles
  style?: StyleProp<ViewStyle>
  /** The row in the middle. */
  wrapStyle?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  /** The text in the middle. With `isCustomChildren` any element. */
  children?: ReactNode
  isCustomChildren?: boolean
  /** Limits the lines of the middle and the right text; by default to one. */
  numberOfLines?: number
  /** Mirrors the right icon in languages that are read from right to left. */
  rightImageProps?: boolean | Pick<QXImageProps, 'needRTL'>
  rightIconProps?: QXImageProps
}

/** Names of the props for the four sides. All others are passed to the touchable. */
const own = new Set(
  ['left', 'right', 'top', 'bottom'].flatMap((side) =>
    ['Text', 'Icon', 'Comp', 'Style', 'TextStyle', 'IconStyle'].map((part) => side + part),
  ),
)

/** A text that can be pressed, with an optional text, icon and component on each of its four sides. */
export function QXTouchableText(props: QXTouchableTextProps) {
  const { styles = QXTouchableText.styles.default, style, wrapStyle, textStyle, children, ...others } = props
  const { isCustomChildren, numberOfLines = 1, rightImageProps, rightIconProps, ...rest } = others
  const touchable = Object.fromEntries(Object.entries(rest).filter(([name]) => !own.has(name)))

  const icon = (side: Side, more?: QXImageProps) => {
    const source = props[`${side}Icon`]
    const look = [styles[`${side}IconStyle`], props[`${side}Style`] as StyleProp<ImageStyle>, props[`${side}IconStyle`]]
    return source && <QXImage key={`${side}Icon`} source={source} style={look} {...more} />
  }
  const text = (side: Side, lines?: number) => {
    const content = props[`${side}Text`]
    const look = [styles[`${side}TextStyle`], props[`${side}Style`], props[`${side}TextStyle`]]
    return (
      content !== undefined && (
        <QXText key={`${side}Text`} numberOfLines={lines} style={look}>
          {content}
        </QXText>
      )
    )
  }
  const needRTL = typeof rightImageProps === 'object' ? rightImageProps.needRTL : rightImageProps
  return (
    <QXTouchableOpacity {...touchable} style={[styles.style, style]}>
      {props.topComp}
      {icon('top')}
      {text('top')}
      <View style={[QXTouchableText.styles.default.wrapStyle, styles.wrapStyle, wrapStyle]}>
        {props.leftComp}
        {icon('left')}
        {text('left', 1)}
        {isCustomChildren ? (
          children
        ) : (
          <QXText numberOfLines={numberOfLines || 1} style={[styles.textStyle, textStyle]}>
            {children}
          </QXText>
        )}
        {text('right', numberOfLines || undefined)}
        {icon('right', { needRTL, ...rightIconProps })}
        {props.rightComp}
      </View>
      {text('bottom')}
      {icon('bottom')}
      {props.bottomComp}
    </QXTouchableOpacity>
  )
}

const textStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  icon: { width: Size(36), height: Size(36) },
  button: { alignSelf: 'stretch', borderRadius: radius.card, backgroundColor: colors.appForegroundColor },
  buttonRow: { minHeight: VerticalSize(100), justifyContent: 'center', paddingHorizontal: HorizontalSize(30) },
  buttonText: { ...typeStyle('row'), color: colors.errorTextColor, textAlign: 'center' },
}))

const getIcons = (style: ImageStyle) => ({
  leftIconStyle: style,
  rightIconStyle: style,
  topIconStyle: style,
  bottomIconStyle: style,
})

/** Named sets of styles for the prop `styles`, in the present colour scheme. */
QXTouchableText.styles = {
  get default(): TouchableTextStyles {
    const { row, icon } = textStyles.get()
    return { wrapStyle: row, ...getIcons(icon) }
  },
  /** A red text over the full width, for the delete buttons under forms. */
  get bottomOneTxtBtnRed(): TouchableTextStyles {
    return this.getThemeBottomOneTxtBtnRed()
  },
  getThemeBottomOneTxtBtnRed(scheme?: Scheme): TouchableTextStyles {
    const { button, buttonRow, buttonText, icon } = textStyles.get(scheme)
    return { style: button, wrapStyle: buttonRow, textStyle: buttonText, ...getIcons(icon) }
  },
}
