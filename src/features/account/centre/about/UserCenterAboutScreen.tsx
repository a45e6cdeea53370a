/*
 * Builds a page of rows about the app. Two of them share one helper that turns a key into a
 * content service address and shows it in the browser screen; another leads to the app store, and
 * the version row only shows a value. Two links below the group pass the page's navigation on to
 * the helpers that open the agreement and the privacy policy.
 */
import { View } from 'react-native'
import { getThirdPartConfig } from '../../../../core/config/connectivity'
import { EncourageUtil } from '../../../../core/events/EncourageUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { phone } from '../../../../native/phone'
import { House, Info, Megaphone, ThumbsUp } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { Links } from '../../shared/Links'
import { openPrivacyPolicy, openUserAgreement } from '../../shared/policies'

/** Pages of the content service. */
const servicePages = { ABOUTO_RVANE: 'about-orvane', FOLLOW_US: 'follow-us' } as const

/** The networks on which users can follow the service, in region "cn" and elsewhere. */
const socialNetworks = { cn: '微信 · 微博 · 抖音', other: 'X · Facebook · YouTube' }

/** The app itself: what it is, which version, and the terms. */
export default function UserCenterAboutScreen({ navigation }: ScreenProps<'UserCenterAboutScreen'>) {
  useHeader(navigation, I18n.t('ABOUT_US'))
  // One key picks both the address and the title: 'FOLLOW_US' opens CMS_HOST + '/page/follow-us'
  // under the text 'FOLLOW_US'. The `satisfies` check stops the build when a page is added to
  // `servicePages` without a text of the same name. The host is read at each press, not when the
  // page is drawn.
  const openPage = (name: keyof typeof servicePages) =>
    navigation.navigate('SystemBrowserScreen', {
      webUrl: { uri: `${getThirdPartConfig().CMS_HOST}/page/${servicePages[name]}` },
      title: I18n.t(name satisfies TextKey),
    })
  // Only the exact region 'cn' gets the first list of networks; another region, or none, gets
  // `other`.
  return (
    <Page>
      <Group>
        <Row icon={House} name={I18n.t('ABOUTO_RVANE')} onPress={() => openPage('ABOUTO_RVANE')} />
        <Row icon={ThumbsUp} name={I18n.t('ENCOURAGE')} onPress={EncourageUtil.encourageAndOpenAppStore} />
        <Row icon={Info} name={I18n.t('APP_VERSION')} value={phone.appVersion} />
        <Row
          icon={Megaphone}
          name={I18n.t('FOLLOW_US')}
          description={socialNetworks[currentUserStore.userRegion === 'cn' ? 'cn' : 'other']}
          onPress={() => openPage('FOLLOW_US')}
        />
      </Group>
      <View style={aboutStyles.use().links}>
        <Links
          links={[
            [I18n.t('PRIVACY_POLICY_USER_BTN_TITLE_BOOK'), () => openUserAgreement(navigation)],
            [I18n.t('PRIVACY_POLICY_BTN_TITLE_BOOK'), () => openPrivacyPolicy(navigation)],
          ]}
        />
      </View>
    </Page>
  )
}

const aboutStyles = createStyles(() => ({ links: { marginHorizontal: HorizontalSize(30) } }))
