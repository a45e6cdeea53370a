import type { ComponentProps, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'

interface Props extends ComponentProps<typeof QXTextInput> {
  /** What is wrong with the text. */
  fault?: TextKey
  /** A control at the end of the row. */
  end?: ReactNode
  /** A line below the field. */
  hint?: ReactNode
}

/** One thing to fill in, with all that there is to say about it. */
export function Field({ fault, end, hint, ...input }: Props) {
  const styles = fieldStyles.use()
  return (
    <View>
      <View style={[styles.box, !!fault && styles.wrong]}>
        <QXTextInput autoCapitalize="none" autoCorrect={false} {...input} wrapStyle={styles.input} />
        {end}
      </View>
      {fault ? (
        <QXText aria-live="polite" style={[styles.line, styles.fault]}>
          {I18n.t(fault)}
        </QXText>
      ) : (
        hint && <View style={styles.line}>{hint}</View>
      )}
    </View>
  )
}

export const fieldStyles = createStyles((colors) => ({
  box: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.borderColor,
    borderRadius: Size(28),
    backgroundColor: colors.itemBackgroundColor,
  },
  wrong: { borderColor: colors.errorTextColor },
  input: { flex: 1, backgroundColor: 'transparent' },
  line: { marginTop: VerticalSize(10), marginHorizontal: HorizontalSize(12) },
  fault: { color: colors.errorTextColor, fontSize: Size(26), lineHeight: Size(36) },
}))
