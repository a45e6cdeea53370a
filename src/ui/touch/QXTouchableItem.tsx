import type { ReactNode } from 'react'
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { type Drawing, isDrawing, type Picture, QXImage, type QXImageProps } from './QXImage'
import { QXSwitch, type QXSwitchType } from './QXSwitch'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from './QXTouchableOpacity'

type Touch = Pick<
  QXTouchableOpacityProps,
  'activeOpacity' | 'timeOutInterval' | 'disabled' | 'disabledCallBack' | 'disabledStyle' | 'accessibilityLabel'
>

export interface QXTouchableItemProps extends Touch {
  name?: ReactNode
  nameStyle?: StyleProp<TextStyle>
  /** Of the name; all of it without. */
  numberOfLines?: number
  /** Stands behind the name. */
  nameRightContent?: ReactNode
  description?: ReactNode
  descriptionStyle?: StyleProp<TextStyle>
  /** Name and description. */
  leftStyle?: StyleProp<ViewStyle>
  leftImage?: Picture | null
  leftImageStyle?: StyleProp<ImageStyle>
  /** Sits on the corner of the left picture. */
  cornerIcon?: Picture | null
  value?: string | number
  valueStyle?: StyleProp<TextStyle>
  /** In place of the value. */
  valueComponent?: ReactNode
  /** Value and right picture. */
  rightStyle?: StyleProp<ViewStyle>
  rightImage?: Picture | null
  rightImageStyle?: StyleProp<ImageStyle>
  rightImageProps?: QXImageProps
  /** Makes it a switch row: `onPress` gets the state that the user asks for, and may answer as `QXSwitch` has it. */
  iconType?: QXSwitchType
  iconStateOn?: boolean | number
  wrapViewStyle?: StyleProp<ViewStyle>
  /** Without it the row does nothing. */
  onPress?(state?: boolean): unknown
  /** Press on the right picture alone. */
  rightPress?(): void
}

function Left({ name, description, leftImage, cornerIcon, ...props }: QXTouchableItemProps) {
  const styles = itemStyles.use()
  return (
    <>
      {leftImage && (
        <View>
          <QXImage source={leftImage} style={[styles.leftImage, props.leftImageStyle]} />
          {cornerIcon && <QXImage source={cornerIcon} style={styles.corner} />}
        </View>
      )}
      <View style={[styles.left, props.leftStyle]}>
        <View style={styles.nameRow}>
          <QXText numberOfLines={props.numberOfLines} style={[styles.name, props.nameStyle]}>
            {name}
          </QXText>
          {props.nameRightContent}
        </View>
        {!!description && <QXText style={[styles.description, props.descriptionStyle]}>{description}</QXText>}
      </View>
    </>
  )
}

function Right({ value, valueComponent, iconType, iconStateOn, ...props }: QXTouchableItemProps) {
  const styles = itemStyles.use()
  const hasValue = value !== undefined && value !== ''
  return (
    <View style={[styles.right, props.rightStyle]}>
      {valueComponent ?? (hasValue && <QXText style={[styles.value, props.valueStyle]}>{value}</QXText>)}
      {iconType && (
        <QXSwitch
          type={iconType}
          iconStateOn={iconStateOn}
          accessibilityLabel={getLabel(props)}
          enable={!props.disabled}
          onStateChanged={props.onPress}
        />
      )}
    </View>
  )
}

const getLabel = ({ accessibilityLabel, name }: QXTouchableItemProps) =>
  accessibilityLabel ?? (typeof name === 'string' ? name : undefined)

/** A row of a list: picture, name and description, then value and picture at the end. */
export function QXTouchableItem(props: QXTouchableItemProps) {
  const { rightImage, iconType, onPress, rightPress, disabled, wrapViewStyle } = props
  const { activeOpacity, timeOutInterval, disabledCallBack, disabledStyle, accessibilityLabel } = props
  const styles = itemStyles.use()
  const touch = { activeOpacity, timeOutInterval, disabled, disabledCallBack, disabledStyle, accessibilityLabel }
  const area = (children: ReactNode, style: StyleProp<ViewStyle>, state?: Drawing['state']) =>
    !iconType && (onPress || disabled) ? (
      <QXTouchableOpacity {...touch} {...state} onPress={() => void onPress?.()} style={style}>
        {children}
      </QXTouchableOpacity>
    ) : (
      <View style={style}>{children}</View>
    )
  const row = [styles.row, wrapViewStyle]
  const content = (
    <>
      <Left {...props} />
      <Right {...props} />
    </>
  )
  const picture = rightImage && (
    <QXImage source={rightImage} {...props.rightImageProps} style={[styles.rightImage, props.rightImageStyle]} />
  )
  // a row that ends in a tick or a switch is one for screen readers too
  const state = isDrawing(rightImage) ? rightImage.state : undefined
  if (!picture || !rightPress || disabled)
    return area(
      <>
        {content}
        {picture}
      </>,
      row,
      state,
    )
  return (
    <View style={row}>
      {area(content, styles.main)}
      <QXTouchableOpacity
        {...touch}
        {...state}
        accessibilityLabel={getLabel(props)}
        onPress={rightPress}
        style={styles.end}
      >
        {picture}
      </QXTouchableOpacity>
    </View>
  )
}

const itemStyles = createStyles((colors) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: VerticalSize(24),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  end: { minHeight: 44, marginVertical: -8, justifyContent: 'center' },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  leftImage: { width: Size(48), height: Size(48), marginEnd: HorizontalSize(24) },
  corner: { position: 'absolute', end: HorizontalSize(14), bottom: 0, width: Size(24), height: Size(24) },
  left: { flex: 1, gap: VerticalSize(6) },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  name: { flexShrink: 1, fontSize: Size(32) },
  description: { color: colors.descColor, fontSize: Size(26), lineHeight: Size(36) },
  right: { flexDirection: 'row', alignItems: 'center', marginStart: HorizontalSize(20) },
  value: { flexShrink: 1, color: colors.descColor, fontSize: Size(28), textAlign: 'right' },
  rightImage: { width: Size(32), height: Size(32), marginStart: HorizontalSize(12) },
}))
