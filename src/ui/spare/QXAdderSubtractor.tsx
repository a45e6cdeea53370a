/*
 * Lets the user change a number in steps with two buttons, or type it in a dialog. The component
 * keeps the value itself: `defaultValue` only sets the start, and callers learn the value from
 * `getValue` or the ref. Both ways of changing it end in `changeValue`, but only the buttons check
 * the range.
 */
import { type Ref, useImperativeHandle, useState } from 'react'
import { type StyleProp, type TextStyle, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { radius, typeStyle } from '../../core/look/type'
import { I18n, writeNumber } from '../../core/texts/I18n'
import { DialogUtil } from '../dialogs/DialogUtil'
import { Minus, Plus } from '../icons'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

type InputOptions = Pick<
  Parameters<typeof DialogUtil.createInputDialog>[0],
  'inputStyle' | 'inputLimitConfig' | 'rules'
>

interface Props extends InputOptions {
  /**
   * Gives the present value for reading; setting it doesn't change the number shown.
   */
  ref?: Ref<{ value: number }>
  defaultValue?: number
  /** The range that the buttons keep to; a typed value may lie outside. */
  minValue?: number
  maxValue?: number
  stepSize?: number
  /**
   * Written straight after the number, so a space between them has to be part of the unit.
   */
  unit?: string
  /** Called with each new value. */
  getValue?(value: number): void
  /** Opens the caller's own editor when the value is pressed. */
  showDialogFunction?(): void
  disable?: boolean
  containerStyle?: StyleProp<ViewStyle>
  subStyle?: StyleProp<ViewStyle>
  addStyle?: StyleProp<ViewStyle>
  textWrap?: StyleProp<ViewStyle>
  textInputStyle?: StyleProp<TextStyle>
}

/** Adds without rounding errors: 0.1 + 0.2 is 0.3. */
const add = (value: number, step: number) => Number((value + step).toFixed(6))

/** A number between two buttons for less and more. A press on the number opens a field for it. */
export function QXAdderSubtractor(props: Props) {
  const { defaultValue = 1, minValue = 1, maxValue = 9, stepSize = 1, unit = '', disable = false } = props
  const styles = adderStyles.use()
  const [value, setValue] = useState(defaultValue)
  // Made again for each new value, or the ref would keep giving the first one.
  useImperativeHandle(props.ref, () => ({ value }), [value])

  // Isn't called on mounting, so `getValue` doesn't report the default value.
  const changeValue = (next: number) => {
    setValue(next)
    props.getValue?.(next)
  }
  const openField = () => {
    // Belongs to one opening of the dialog, so a text that was typed and cancelled doesn't come
    // back the next time.
    let typed = 0
    DialogUtil.createInputDialog({
      title: I18n.t('PLESAE_INPUT_NUMBER'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('SAVE'),
      inputStyle: props.inputStyle,
      inputLimitConfig: props.inputLimitConfig,
      rules: props.rules,
      onChange: (text: string) => void (typed = Number(text)),
      // An untouched field leaves 0 and a text that isn't a number gives NaN. Both are falsy, so
      // saving then keeps the old value.
      confirmCallBack: () => void (typed && changeValue(typed)),
    })
  }
  // The sign of `step` tells the direction, and `bound` is the end of the range on that side.
  const renderButton = (Icon: typeof Plus, label: string, step: number, bound: number, style: StyleProp<ViewStyle>) => {
    const next = add(value, step)
    // A step that would pass the bound is dropped, not shortened: with a step of 2 and a maximum
    // of 9, 8 stays 8. A typed 20 can't go up, but it can come down to 19, since each button
    // checks only its own side.
    const allowed = step > 0 ? next <= bound : next >= bound
    return (
      <QXTouchableOpacity
        accessibilityLabel={label}
        timeOutInterval={-1}
        disabled={disable}
        disabledStyle={styles.noVeil}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={() => void (allowed && changeValue(next))}
        style={[styles.button, value === bound && styles.atBound, style]}
      >
        <Icon size={18} color={(value === bound ? styles.signAtBound : styles.sign).color} />
      </QXTouchableOpacity>
    )
  }
  return (
    <View style={[styles.adder, props.containerStyle, disable && styles.disabled]}>
      {renderButton(Minus, I18n.t('STEP_LESS'), -stepSize, minValue, props.subStyle)}
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={`${writeNumber(value)}${unit}`}
        disabled={disable}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={props.showDialogFunction ?? openField}
        style={[styles.value, props.textWrap]}
      >
        <QXText numberOfLines={1} style={[styles.text, props.textInputStyle]}>
          {writeNumber(value)}
          {unit}
        </QXText>
      </TouchableOpacity>
      {renderButton(Plus, I18n.t('STEP_MORE'), stepSize, maxValue, props.addStyle)}
    </View>
  )
}

/**
 * The buttons and the value take 53 + 50 + 53 = 156 of the width of 162, which leaves a gap of 3
 * on each side of the value.
 */
const adderStyles = createStyles((colors) => ({
  adder: {
    width: 162,
    height: 30,
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderRadius: radius.field,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  disabled: { opacity: 0.5 },
  button: {
    width: 53,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.field,
    backgroundColor: colors.buttonBackgroundColor,
  },
  sign: { color: colors.buttonTitleColor },
  atBound: { backgroundColor: 'transparent' },
  signAtBound: { color: colors.highLightTextColor },
  noVeil: { display: 'none' },
  value: { width: 50, alignItems: 'center', justifyContent: 'center' },
  text: typeStyle('row'),
}))
