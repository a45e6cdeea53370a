import { View } from 'react-native'
import { getThirdPartConfig } from '../../../../core/config/connectivity'
import { EncourageUtil } from '../../../../core/events/EncourageUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { phone } from '../../../../native/phone'
import { House, Info, Megaphone, ThumbsUp } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { Links } from '../../shared/Links'
import { openPrivacyPolicy, openUserAgreement } from '../../shared/policies'
import { Card, LinkRow, Page, useHeader } from '../layout'

/** Pages of the content service. */
const pages = { ABOUTO_RVANE: 'about-orvane', FOLLOW_US: 'follow-us' } as const

const places = { cn: ['微信', '微博', '抖音'], other: ['X', 'Facebook', 'YouTube'] }

/** The app itself: what it is, which version, and the terms. */
export default function UserCenterAboutScreen({ navigation }: ScreenProps<'UserCenterAboutScreen'>) {
  useHeader(navigation, I18n.t('ABOUT_US'))
  const styles = aboutStyles.use()
  const openPage = (name: keyof typeof pages) =>
    navigation.navigate('SystemBrowserScreen', {
      webUrl: { uri: `${getThirdPartConfig().CMS_HOST}/page/${pages[name]}` },
      title: I18n.t(name satisfies TextKey),
    })
  return (
    <Page>
      <Card>
        <LinkRow leftImage={House} name={I18n.t('ABOUTO_RVANE')} onPress={() => openPage('ABOUTO_RVANE')} />
      </Card>
      <Card>
        <LinkRow leftImage={ThumbsUp} name={I18n.t('ENCOURAGE')} onPress={EncourageUtil.encourageAndOpenAppStore} />
      </Card>
      <Card>
        <LinkRow leftImage={Info} name={I18n.t('APP_VERSION')} value={phone.appVersion} rightImage={null} />
      </Card>
      <Card>
        <LinkRow
          leftImage={Megaphone}
          name={I18n.t('FOLLOW_US')}
          valueComponent={
            <View style={styles.places}>
              {places[currentUserStore.userRegion === 'cn' ? 'cn' : 'other'].map((place) => (
                <QXText key={place} style={styles.place}>
                  {place}
                </QXText>
              ))}
            </View>
          }
          onPress={() => openPage('FOLLOW_US')}
        />
      </Card>
      <View style={styles.links}>
        <Links links={[[I18n.t('PRIVACY_POLICY_USER_BTN_TITLE_BOOK'), () => openUserAgreement(navigation)]]} />
        <Links links={[[I18n.t('PRIVACY_POLICY_BTN_TITLE_BOOK'), () => openPrivacyPolicy(navigation)]]} />
      </View>
    </Page>
  )
}

const aboutStyles = createStyles((colors) => ({
  places: { flexDirection: 'row', gap: HorizontalSize(16) },
  place: { color: colors.descColor, fontSize: Size(26) },
  links: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(56) },
}))
