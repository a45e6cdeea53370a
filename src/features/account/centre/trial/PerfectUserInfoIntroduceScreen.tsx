import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Cloud, LifeBuoy, Mic, Share2 } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { MainButton } from '../../shared/MainButton'
import { IconDisc, Page, useHeader } from '../layout'

const createAccountData = [
  [Cloud, 'ACCOUNT_OFFERS_CLOUD'],
  [Mic, 'ACCOUNT_OFFERS_VOICE'],
  [Share2, 'ACCOUNT_OFFERS_SHARE'],
  [LifeBuoy, 'ACCOUNT_OFFERS_SUPPORT'],
] as const

/** What a guest gets with an account. */
export default function PerfectUserInfoIntroduceScreen({ navigation }: ScreenProps<'PerfectUserInfoIntroduceScreen'>) {
  useHeader(navigation, '')
  const styles = introStyles.use()
  return (
    <Page title={I18n.t('CREATE_ACCOUNT')} desc={I18n.t('CREATE_ACCOUNT_ACCESS_TO')}>
      <View style={styles.box}>
        {createAccountData.map(([Icon, text]) => (
          <View key={text} style={styles.row}>
            <IconDisc Icon={Icon} />
            <QXText style={styles.text}>{I18n.t(text)}</QXText>
          </View>
        ))}
      </View>
      <MainButton
        name={I18n.t('CREATE_ACCOUNT_DIALOG')}
        onPress={() => navigation.navigate('PerfectUserInfoInputScreen')}
      />
    </Page>
  )
}

const introStyles = createStyles((colors) => ({
  box: {
    gap: VerticalSize(36),
    padding: HorizontalSize(36),
    borderWidth: HorizontalSize(2),
    borderColor: colors.borderColor,
    borderRadius: Size(20),
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(28) },
  text: { flex: 1, fontSize: Size(30), lineHeight: Size(42) },
}))
