import { type Ref, useImperativeHandle, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Minus, Plus } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  ref?: Ref<{ readonly value: number }>
  /** The field's name for screen readers. */
  label: string
  /** The current value, also after another phone has changed it. */
  defaultValue?: number
  minValue?: number
  maxValue?: number
  stepSize?: number
  /** Called with each new value. */
  getValue(value: number): void
  /** Writes a value as text. */
  toText?(value: number): string
  /** Called by a press on the value, in place of the dialog for a number. */
  showDialogFunction?(): void
}

/** The largest number that can be typed: the last hour of a day. */
const maxNumber = 23
/** Cuts a typed or pasted text from its end until it is a number up to 23. */
export function cutToNumber(text: string): string {
  let kept = toPlainFigures(text)
  while (kept && !(/^\d+$/.test(kept) && Number(kept) <= maxNumber)) kept = kept.slice(0, -1)
  return kept
}

/** A field for a small number, with buttons for one less and one more. */
export function DoorNumberInput(props: Props) {
  const {
    label,
    defaultValue: value = 1,
    minValue = 1,
    maxValue = 9,
    stepSize = 1,
    getValue,
    showDialogFunction,
  } = props
  const toText = props.toText ?? String
  const styles = inputStyles.use()
  const typed = useRef('')
  useImperativeHandle(props.ref, () => ({ value }), [value])
  const submitNumber = () => {
    const number = Number(typed.current)
    if (typed.current && (number || minValue === 0)) getValue(Math.min(Math.max(number, minValue), maxValue))
  }
  const askForNumber = () => {
    typed.current = ''
    DialogUtil.createInputDialog({
      rules: cutToNumber,
      onChange: (text) => void (typed.current = text),
      confirmCallBack: submitNumber,
    })
  }
  const steps = { less: value - stepSize, more: value + stepSize }
  const renderStepKey = (next: number, Icon: typeof Plus, name: string) => (
    <QXTouchableOpacity
      accessibilityLabel={`${label}, ${name}`}
      timeOutInterval={-1}
      hitSlop={8}
      disabled={next < minValue || next > maxValue}
      style={styles.key}
      onPress={() => getValue(next)}
    >
      <Icon size={HorizontalSize(32)} color={styles.mark.color} />
    </QXTouchableOpacity>
  )
  return (
    <View style={styles.row}>
      {renderStepKey(steps.less, Minus, I18n.t('DOOR_LESS'))}
      <QXTouchableOpacity
        accessibilityLabel={`${label}, ${toText(value)}`}
        style={styles.value}
        onPress={showDialogFunction ?? askForNumber}
      >
        <QXText role="row" digits>
          {toText(value)}
        </QXText>
      </QXTouchableOpacity>
      {renderStepKey(steps.more, Plus, I18n.t('DOOR_MORE'))}
    </View>
  )
}

const inputStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  key: {
    width: HorizontalSize(64),
    height: HorizontalSize(64),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  mark: { color: colors.highLightTextColor },
  value: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
}))
