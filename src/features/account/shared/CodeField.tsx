/*
 * Builds the field for a verification code on top of the common one. The owner holds the text and
 * the countdown; `periodTime` alone decides between the waiting text, the button's ready look and
 * the hint about delays. Typed text is cleaned before it reaches the owner.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { Info, ShieldCheck } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Field } from './Field'

/** The button for the next code, or the seconds until then. */
function CodeControl({ periodTime, onPress }: { periodTime: number | null; onPress(): void }) {
  const styles = codeStyles.use()
  // Both null and 0 are falsy and show the text for sending, while 30 shows the waiting text with
  // 30 seconds. The press is handed on in both states, so the owner decides what one does during
  // the wait.
  const text = periodTime ? I18n.t('resend', { seconds: periodTime }) : I18n.t('sms_code')
  return (
    <QXTouchableOpacity accessibilityLabel={text} onPress={onPress} style={styles.control}>
      <QXText role="value" digits style={!periodTime && styles.ready}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** Says that a code may be late. */
function DelayHint() {
  const styles = codeStyles.use()
  return (
    <View style={styles.hint}>
      <Info size={HorizontalSize(32)} color={getThemeColor(useQXColorScheme()).tipsTextColor} />
      <QXText role="note" style={styles.hintText}>
        {I18n.t('VERIFICATION_CODE_DELAY')}
      </QXText>
    </View>
  )
}

interface Props {
  value: string
  /**
   * Gets the text after `toPlainFigures` and without white space, so a pasted "12 34 56" arrives
   * as "123456".
   */
  onChangeText(code: string): void
  /**
   * Takes the place of the hint below the field. The hint about delays needs `periodTime` to be
   * exactly 0, a countdown that has run out; null doesn't show it.
   */
  fault?: TextKey
  /** Seconds until the next code; see `useCodeCountdown`. */
  periodTime: number | null
  /** Asks for another code. */
  onPressSend(): void
  onSubmitEditing?(): void
}

/** The field for a verification code, with the button that sends another one. */
export const CodeField = ({ periodTime, onPressSend, onChangeText, ...input }: Props) => (
  <Field
    leftIcon={ShieldCheck}
    placeholder={I18n.t('PLEASE_INPUT_VERIFICATION_CODE')}
    keyboardType="number-pad"
    autoComplete="one-time-code"
    textContentType="oneTimeCode"
    onChangeText={(code) => onChangeText(toPlainFigures(code).replace(/\s/g, ''))}
    {...input}
    end={<CodeControl periodTime={periodTime} onPress={onPressSend} />}
    hint={periodTime === 0 && <DelayHint />}
  />
)

/**
 * `minHeight` keeps the text button tall enough to press, and `flex: 1` lets the hint wrap beside
 * its icon instead of running past the edge.
 */
const codeStyles = createStyles((colors) => ({
  control: { minHeight: 44, justifyContent: 'center', paddingEnd: HorizontalSize(30) },
  ready: { color: colors.highLightTextColor, fontWeight: '600' },
  hint: { flexDirection: 'row', gap: HorizontalSize(12) },
  hintText: { flex: 1 },
}))
