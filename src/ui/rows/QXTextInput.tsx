import { type Ref, useState } from 'react'
import { type StyleProp, TextInput, type TextInputProps, type TextStyle, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { CircleX, Eye, EyeOff, type Search } from '../icons'
import { alignField } from '../text/followLanguage'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import type { Fault } from './useFault'

type Icon = typeof Search

interface Props extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>
  leftText?: string
  leftIcon?: Icon
  /** Icon of a button at the end of the row; by default a button that clears the text. */
  rightIcon?: Icon
  rightLabel?: string
  onRight?(): void
  /** Shows a button that makes a masked text readable. */
  showIconEye?: boolean
  /** Marks the field while its text is wrong; see `useFault`. */
  fault?: Fault
  /** Aligns the text with the end of the row, as values are. */
  isAtEnd?: boolean
  wrapStyle?: StyleProp<ViewStyle>
  style?: StyleProp<TextStyle>
}

/** Keeps a secret as it is typed: phones would begin it with a capital letter, and correct one that can be read. */
const asTyped = { autoCapitalize: 'none', autoCorrect: false } as const

/** One line of text to edit, with its name before it. */
export function QXTextInput(props: Props) {
  const {
    leftText,
    leftIcon: Left,
    rightIcon,
    rightLabel,
    onRight,
    showIconEye,
    fault,
    isAtEnd,
    wrapStyle,
    style,
    ...input
  } = props
  const styles = inputStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  const [masked, setMasked] = useState(!!input.secureTextEntry)
  const mark = (Mark: Icon, label: string | undefined, onPress?: () => void) => (
    <QXTouchableOpacity
      accessibilityLabel={label}
      timeOutInterval={-1}
      hitSlop={12}
      disabled={!onPress}
      onPress={onPress}
    >
      <Mark size={HorizontalSize(36)} color={colors.placeholderColor} />
    </QXTouchableOpacity>
  )
  const change = (text: string) => {
    fault?.clear()
    input.onChangeText?.(text)
  }
  const clears = !!input.value && input.editable !== false && !rightIcon
  return (
    <View style={[styles.row, wrapStyle]}>
      {Left && <Left size={HorizontalSize(40)} color={colors.descColor} />}
      {!!leftText && (
        <QXText numberOfLines={2} style={styles.name}>
          {leftText}
        </QXText>
      )}
      <TextInput
        accessibilityLabel={leftText ?? input.placeholder}
        placeholderTextColor={colors.placeholderColor}
        aria-invalid={fault?.isMarked}
        {...(input.secureTextEntry && asTyped)}
        {...input}
        onChangeText={change}
        secureTextEntry={masked}
        style={[styles.input, alignField(isAtEnd), style]}
      />
      {showIconEye && mark(masked ? Eye : EyeOff, I18n.t(masked ? 'SHOW_TEXT' : 'HIDE_TEXT'), () => setMasked(!masked))}
      {rightIcon && mark(rightIcon, rightLabel, onRight)}
      {clears && mark(CircleX, I18n.t('CLEAR_TEXT'), onRight ?? (() => change('')))}
      {fault?.isMarked && <View style={styles.frame} />}
    </View>
  )
}

const inputStyles = createStyles((colors) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.appForegroundColor,
  },
  /** As round as the corners of the card, and below the line above the row. */
  frame: {
    position: 'absolute',
    top: 1,
    bottom: 0,
    start: 0,
    end: 0,
    borderWidth: 2,
    borderRadius: radius.card,
    borderColor: colors.errorTextColor,
    pointerEvents: 'none',
  },
  name: { minWidth: HorizontalSize(150), maxWidth: '45%', ...typeStyle('row') },
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    color: colors.textColor,
    ...typeStyle('row'),
    outlineWidth: 0,
  },
}))
