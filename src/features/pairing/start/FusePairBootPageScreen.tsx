/*
 * Shows a fixed guide of picture-and-text rows with a button that moves on to the Wi-Fi form. The
 * rows come from a constant table whose text keys are translated while rendering, and the styles
 * follow the current colours. Pressing the button replaces this page in the stack, so going back
 * from the form doesn't return to the guide.
 */
import { View } from 'react-native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { StepPicture, type StepPictureName } from '../pictures'

/**
 * The rows appear in this order. The title key is also the React key of its row, so two steps
 * can't share a title.
 */
const steps: readonly { picture: StepPictureName; title: TextKey; text: TextKey }[] = [
  { picture: 'power', title: 'PAIR_GUIDE_POWER', text: 'PAIR_GUIDE_POWER_TEXT' },
  { picture: 'wifi', title: 'PAIR_GUIDE_WIFI', text: 'PAIR_GUIDE_WIFI_TEXT' },
  { picture: 'near', title: 'PAIR_GUIDE_NEAR', text: 'PAIR_GUIDE_NEAR_TEXT' },
]

/** Explains the three steps before the first device is added. Shown once. */
export default function FusePairBootPageScreen({ navigation }: ScreenProps<'FusePairBootPageScreen'>) {
  const styles = guideStyles.use()
  useHeader(navigation, I18n.t('ADD_DEVICE'))
  // The type travels with the params: for FUSE_PAIR, `_navigateToPairingScreen` offers Bluetooth
  // access and then opens the search page.
  const goOn = () =>
    navigation.replace('FastPairingChooseWifiScreen', {
      pairType: PAIR_TYPE.FUSE_PAIR,
      fromLab: true,
      showMorePairingOptions: true,
    })
  return (
    <Page bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={goOn} />}>
      <QXText role="title" accessibilityRole="header" style={styles.title}>
        {I18n.t('PAIR_GUIDE_TITLE')}
      </QXText>
      {steps.map(({ picture, title, text }) => (
        <View key={title} style={styles.step}>
          <StepPicture name={picture} size={HorizontalSize(200)} />
          <View style={styles.texts}>
            <QXText role="heading">{I18n.t(title)}</QXText>
            <QXText role="note">{I18n.t(text)}</QXText>
          </View>
        </View>
      ))}
    </Page>
  )
}

/**
 * In `texts`, `flex: 1` takes the width that the picture leaves. Without it a long translation
 * would run past the card instead of wrapping.
 */
const guideStyles = createStyles((colors) => ({
  title: { textAlign: 'center', paddingHorizontal: HorizontalSize(30) },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(28),
    padding: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  texts: { flex: 1, gap: VerticalSize(6) },
}))
