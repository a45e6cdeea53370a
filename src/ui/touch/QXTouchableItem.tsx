/*
 * Builds a list row from a left part, a right part and an optional picture at the end, and decides
 * which of them react to presses. `useTouch` turns the props into a press handler and a role for
 * screen readers, and also yields the state that the right part draws as a mark. With an
 * `iconType`, presses run through `useSwitch`; without one, they just call `onPress`. An enabled
 * row is split into two press areas if its picture has a handler of its own.
 */
import type { ReactNode } from 'react'
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { isDrawing, type Picture, QXImage, type QXImageProps } from './QXImage'
import { Toggle } from './marks'
import { type QXSwitchType, switchMarks, useSwitch } from './QXSwitch'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from './QXTouchableOpacity'

type Touch = Pick<
  QXTouchableOpacityProps,
  'activeOpacity' | 'timeOutInterval' | 'disabled' | 'disabledCallBack' | 'disabledStyle' | 'accessibilityLabel'
>

export interface QXTouchableItemProps extends Touch {
  name?: ReactNode
  nameStyle?: StyleProp<TextStyle>
  /** Limits the lines of the name; by default all are shown. */
  numberOfLines?: number
  /** Shown after the name. */
  nameRightContent?: ReactNode
  description?: ReactNode
  descriptionStyle?: StyleProp<TextStyle>
  /** Style of the part with name and description. */
  leftStyle?: StyleProp<ViewStyle>
  leftImage?: Picture | null
  leftImageStyle?: StyleProp<ImageStyle>
  /** Shown on the corner of the left picture. */
  cornerIcon?: Picture | null
  value?: string | number
  valueStyle?: StyleProp<TextStyle>
  /** Replaces the value. */
  valueComponent?: ReactNode
  /** Style of the part with the value. */
  rightStyle?: StyleProp<ViewStyle>
  rightImage?: Picture | null
  rightImageStyle?: StyleProp<ImageStyle>
  rightImageProps?: QXImageProps
  /**
   * Makes the whole row a switch or a choice. `onPress` then gets the new state; `QXSwitch` says what it may return.
   */
  iconType?: QXSwitchType
  iconStateOn?: boolean | number
  /** Its height sets the size of the mark. */
  iconStyle?: StyleProp<ViewStyle>
  wrapViewStyle?: StyleProp<ViewStyle>
  /** Without it the row does nothing. */
  onPress?(state?: boolean): unknown
  /** Called for a press on the right picture alone. */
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
          <QXText role="row" numberOfLines={props.numberOfLines} style={[styles.name, props.nameStyle]}>
            {name}
          </QXText>
          {props.nameRightContent}
        </View>
        {!!description && (
          <QXText role="note" style={props.descriptionStyle}>
            {description}
          </QXText>
        )}
      </View>
    </>
  )
}

interface MarkState {
  isOn: boolean
  isWaiting: boolean
}

function Right({ value, valueComponent, iconType, iconStyle, disabled, ...props }: QXTouchableItemProps & MarkState) {
  const styles = itemStyles.use()
  // The number 0 counts as a value and is shown; a plain test for truth would drop it.
  const hasValue = value !== undefined && value !== ''
  const [Mark, , height] = switchMarks[iconType ?? 'switch']
  // Flattened, as the style may be a list. Only a number sets the size: a height of '50%' falls
  // back to that of the type, such as VerticalSize(54) for `switch`.
  const size = StyleSheet.flatten(iconStyle)?.height
  return (
    <View style={[styles.right, props.rightStyle]}>
      {valueComponent ??
        (hasValue && (
          <QXText role="value" digits numberOfLines={1} style={[styles.value, props.valueStyle]}>
            {value}
          </QXText>
        ))}
      {iconType && (
        <Mark
          size={typeof size === 'number' ? size : VerticalSize(height)}
          on={props.isOn}
          busy={props.isWaiting}
          disabled={disabled}
        />
      )}
    </View>
  )
}

/**
 * Names the picture's own touchable in a split row. A name that is an element gives undefined.
 */
const getLabel = ({ accessibilityLabel, name }: QXTouchableItemProps) =>
  accessibilityLabel ?? (typeof name === 'string' ? name : undefined)

/** The props that make the row one touchable: a button, or a control with a state. */
function useTouch(props: QXTouchableItemProps) {
  const { iconType, iconStateOn = false, rightImage, onPress } = props
  const { activeOpacity, timeOutInterval, disabled, disabledCallBack, disabledStyle, accessibilityLabel } = props
  // Hooks must run in each render, so plain rows call this too, but without a callback, and they
  // leave `press` unused.
  const { on, shownOn: isOn, isWaiting, press } = useSwitch(iconStateOn, iconType && onPress)
  const touch = { activeOpacity, timeOutInterval, disabled, disabledCallBack, disabledStyle, accessibilityLabel }
  if (!iconType) {
    // a row that ends in a picture of a tick or a switch is one for screen readers too
    const state = isDrawing(rightImage) ? rightImage.state : undefined
    // The wrapper drops the press event, which `onPress` would otherwise take for the new state.
    return { isOn, isWaiting, touch: { ...touch, ...state, onPress: () => void onPress?.() } }
  }
  // Compares the component, not the type's name, so `switchNew` is a switch as well.
  const role = switchMarks[iconType][0] === Toggle ? 'switch' : 'checkbox'
  const label = accessibilityLabel ?? spoken(props.name, props.value, props.description)
  // Screen readers get the confirmed state, the mark the wished one: after a press from off to on
  // with a promise, the mark is on at once, but `aria-checked` stays false until the promise gives
  // true. The interval of -1 lets quick presses through to `useSwitch`, which keeps the last wish.
  const state = { role, 'aria-checked': on, accessibilityLabel: label, timeOutInterval: -1 } as const
  // The empty style replaces the veil of a disabled row, as the mark gets `disabled` itself.
  return { isOn, isWaiting, touch: { ...touch, ...state, disabledStyle: disabledStyle ?? {}, onPress: press } }
}

/** A row of a list: picture, name and description, then value and picture at the end. */
export function QXTouchableItem(props: QXTouchableItemProps) {
  const { rightImage, iconType, onPress, rightPress, disabled, wrapViewStyle } = props
  const styles = itemStyles.use()
  const { touch, ...mark } = useTouch(props)
  // A disabled row is a touchable even without `onPress`, or `disabledCallBack` would not be
  // called for presses.
  const isTouchable = iconType || onPress || disabled
  const wrapIfTouchable = (children: ReactNode, style: StyleProp<ViewStyle>) =>
    isTouchable ? (
      <QXTouchableOpacity {...touch} style={style}>
        {children}
      </QXTouchableOpacity>
    ) : (
      <View style={style}>{children}</View>
    )
  const row = [styles.row, wrapViewStyle]
  const content = (
    <>
      <Left {...props} />
      <Right {...props} {...mark} />
    </>
  )
  const picture = rightImage && (
    <QXImage source={rightImage} {...props.rightImageProps} style={[styles.rightImage, props.rightImageStyle]} />
  )
  // While disabled, the row stays in one piece, so a press on the picture can't reach
  // `rightPress`.
  if (!picture || !rightPress || disabled)
    return wrapIfTouchable(
      <>
        {content}
        {picture}
      </>,
      row,
    )
  // Two touchables side by side in a plain view, neither nested in the other. The second shares
  // `touch`, but its handler comes later and wins, so pressing the picture doesn't change the
  // row's switch.
  return (
    <View style={row}>
      {wrapIfTouchable(content, styles.main)}
      <QXTouchableOpacity {...touch} accessibilityLabel={getLabel(props)} onPress={rightPress} style={styles.end}>
        {picture}
      </QXTouchableOpacity>
    </View>
  )
}

/**
 * `end` is at least 44 high, yet its margins of -8 make it claim only 44 - 16 = 28 of the row's
 * height, so it needn't make the row taller. The limit of 60% on `right` leaves room for the name
 * beside a long value.
 */
const itemStyles = createStyles((colors) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  end: { minHeight: 44, marginVertical: -8, justifyContent: 'center' },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  leftImage: { width: HorizontalSize(44), height: HorizontalSize(44), marginEnd: HorizontalSize(20) },
  corner: { position: 'absolute', end: HorizontalSize(14), bottom: 0, width: 12, height: 12 },
  left: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto', minWidth: '40%', gap: VerticalSize(4) },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  name: { flexShrink: 1 },
  right: { maxWidth: '60%', flexDirection: 'row', alignItems: 'center', marginStart: HorizontalSize(20) },
  value: { flexShrink: 1, textAlign: 'right' },
  rightImage: { width: HorizontalSize(32), height: HorizontalSize(32), marginStart: HorizontalSize(12) },
}))
