/*
 * Lists the offers of an account as rows, with one button at the bottom that opens the form for
 * the address or number. It sends and stores nothing itself.
 */
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Cloud, LifeBuoy, Mic, Share2 } from '../../../../ui/icons'
import { MainButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { Intro } from '../../shared/Intro'

/**
 * Each pair is an icon and a text key. The key also serves as the React key of its row, so no two
 * pairs may share one. `as const` keeps the keys literal instead of widening them to `string`.
 */
const createAccountData = [
  [Cloud, 'ACCOUNT_OFFERS_CLOUD'],
  [Mic, 'ACCOUNT_OFFERS_VOICE'],
  [Share2, 'ACCOUNT_OFFERS_SHARE'],
  [LifeBuoy, 'ACCOUNT_OFFERS_SUPPORT'],
] as const

/** Shows a guest what an account offers, and leads to the form for one. */
export default function PerfectUserInfoIntroduceScreen({ navigation }: ScreenProps<'PerfectUserInfoIntroduceScreen'>) {
  useHeader(navigation, I18n.t('CREATE_ACCOUNT'))
  const goPerfectUserInfo = () => navigation.navigate('PerfectUserInfoInputScreen')
  return (
    <Page bottom={<MainButton name={I18n.t('CREATE_ACCOUNT_DIALOG')} onPress={goPerfectUserInfo} />}>
      <Intro desc={I18n.t('CREATE_ACCOUNT_ACCESS_TO')} />
      <Group>
        {createAccountData.map(([icon, text]) => (
          <Row key={text} icon={icon} name={I18n.t(text)} />
        ))}
      </Group>
    </Page>
  )
}
