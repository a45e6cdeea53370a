import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { PageHead } from '../PageHead'
import { StepPicture } from '../pictures'

const steps: readonly TextKey[] = ['AP_GUIDE_POWER', 'AP_GUIDE_HOLD', 'AP_GUIDE_BLINKS']

/** How a device opens its own network. */
export default function ApPairIntroduceModeScreen({ navigation, route }: ScreenProps<'ApPairIntroduceModeScreen'>) {
  const styles = guideStyles.use()
  useHeader(navigation, I18n.t('AP_PAIR_MODE'))
  const next = () => navigation.navigate('ChooseWifiScreen', { pairType: route.params.pairType })
  return (
    <Page bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={next} />}>
      <PageHead picture={<StepPicture name="near" size={HorizontalSize(300)} />} title={I18n.t('AP_GUIDE_TITLE')} />
      <Group note={I18n.t('AP_GUIDE_OLD')}>
        {steps.map((step, index) => (
          <View key={step} style={styles.step}>
            <QXText role="heading" digits style={styles.number}>
              {index + 1}
            </QXText>
            <QXText role="body" style={styles.text}>
              {I18n.t(step)}
            </QXText>
          </View>
        ))}
      </Group>
    </Page>
  )
}

const guideStyles = createStyles((colors) => ({
  step: { flexDirection: 'row', gap: HorizontalSize(24), padding: HorizontalSize(28) },
  number: { color: colors.highLightTextColor },
  text: { flex: 1 },
}))
