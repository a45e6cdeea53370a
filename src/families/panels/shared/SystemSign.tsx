/*
 * Shows a shield with a word below it, both in one colour: the error colour with an alert when
 * open, the highlight colour with a check when closed. The caller supplies the word, so it must
 * match isOpen.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { ShieldAlert, ShieldCheck } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** A large sign that says whether the system of a panel or hub is, or was, open to developers. */
export function SystemSign({ isOpen, word }: { isOpen: boolean; word: string }) {
  const styles = signStyles.use()
  const Icon = isOpen ? ShieldAlert : ShieldCheck
  // The icon takes its colour as a prop and not as a style, so the colour is read out of the style
  // and given to both.
  const { color } = isOpen ? styles.open : styles.closed
  return (
    <View style={styles.sign}>
      <Icon size={HorizontalSize(120)} strokeWidth={1.4} color={color} />
      <QXText role="heading" style={[styles.word, { color }]}>
        {word}
      </QXText>
    </View>
  )
}

const signStyles = createStyles((colors) => ({
  sign: { alignItems: 'center', gap: HorizontalSize(20), paddingVertical: HorizontalSize(28) },
  word: { textAlign: 'center' },
  open: { color: colors.errorTextColor },
  closed: { color: colors.highLightTextColor },
}))
