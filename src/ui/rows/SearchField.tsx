/*
 * Draws a rounded search box with an icon, a text input and, while there is text, a button that
 * clears it. The text belongs to the caller: typing and clearing both go out through
 * `onChangeText`, and the box shows what comes back as `value`. The only state kept here is
 * whether the input has the focus, which colours the border.
 */
import { type Ref, useState } from 'react'
import { type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { CircleX, Search } from '../icons'
import { alignField } from '../text/followLanguage'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

interface Props extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>
  value: string
  onChangeText(text: string): void
  /** Shows a text button beside the field that ends the search. */
  onCancel?(): void
  /**
   * Goes to the outer row, which also holds the cancel button, and not to the text input.
   */
  style?: StyleProp<ViewStyle>
}

/**
 * The default `placeholder` is looked up at each render that lacks one, not once when the module
 * loads. It also names the input for screen readers.
 */
export function SearchField({ value, onChangeText, onCancel, placeholder = I18n.t('SEARCH'), style, ...props }: Props) {
  const styles = fieldStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  const [isFocused, setFocused] = useState(false)
  // Props that are spread later win: a caller can change `returnKeyType` or `autoCorrect`, but not
  // the input's `style`, which comes last. `!!value` turns an empty text into `false`, because
  // React Native can't draw a bare string inside a `View`.
  return (
    <View style={[styles.row, style]}>
      <View style={[styles.field, isFocused && styles.focused]}>
        <Search size={HorizontalSize(34)} color={colors.placeholderColor} />
        <TextInput
          accessibilityLabel={placeholder}
          placeholderTextColor={colors.placeholderColor}
          returnKeyType="search"
          autoCorrect={false}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          {...{ value, onChangeText, placeholder }}
          {...props}
          style={[styles.input, alignField()]}
        />
        {!!value && (
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('CLEAR_TEXT')}
            timeOutInterval={-1}
            hitSlop={12}
            onPress={() => onChangeText('')}
          >
            <CircleX size={HorizontalSize(34)} color={colors.placeholderColor} />
          </QXTouchableOpacity>
        )}
      </View>
      {onCancel && (
        <QXTouchableOpacity accessibilityLabel={I18n.t('CANCEL')} onPress={onCancel} style={styles.cancel}>
          <QXText style={styles.cancelText}>{I18n.t('CANCEL')}</QXText>
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/**
 * `minWidth: 0` lets the input shrink in a narrow row in a browser, so that the clear button keeps
 * its place. `outlineWidth: 0` drops the browser's own focus ring, as `focused` marks the field by
 * recolouring a border that is there anyway, so nothing moves.
 */
const fieldStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center' },
  field: {
    flex: 1,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(24),
    borderWidth: 1,
    borderColor: colors.controlColor,
    borderRadius: radius.round,
    backgroundColor: colors.inputColor,
  },
  focused: { borderColor: colors.highLightTextColor },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    padding: 0,
    color: colors.textColor,
    ...typeStyle('body'),
    outlineWidth: 0,
  },
  cancel: { height: 44, justifyContent: 'center', paddingStart: HorizontalSize(24) },
  cancelText: { ...typeStyle('body'), color: colors.highLightTextColor },
}))
