import { observer } from 'mobx-react-lite'
import { Image, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { Gift, Lightbulb, Mail, Sparkles } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableItem } from '../../../../ui/touch/QXTouchableItem'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { showText } from '../../shared/tell'
import { ask } from '../ask'
import { EdmBannerStore } from '../lab/EdmBannerStore'
import { Card, Page, useHeader } from '../layout'
import { LogoutAccountUtils } from '../leave/LogoutAccountUtils'

const getEmailAdItemArrays = () =>
  [
    { icon: Sparkles, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_1', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_1' },
    { icon: Lightbulb, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_2', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_2' },
    { icon: Gift, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_3', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_3' },
  ] as const

async function subscribe(accept: boolean): Promise<void> {
  const reply = await ask(() => LogoutAccountUtils.subAndUnSubscribeEmailAd(accept))
  if (!reply) return
  if (reply.error !== 0) return showText('OPERATE_FAIL')
  await currentUserStore.changedEmailAdAccept(accept)
  showText(accept ? 'EMAIL_NEWS_ON' : 'EMAIL_NEWS_OFF')
}

/** The invitation to news by e-mail, with the way in and out of them. */
const EdmSubmitComponent = observer(function EdmSubmitComponent() {
  const styles = newsStyles.use()
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const { acceptEmailAd, email } = currentUserStore
  const action = I18n.t(acceptEmailAd ? 'EMAIL_NEWS_UNSUBSCRIBE' : 'EMAIL_NEWS_SUBSCRIBE')
  const picture = EdmBannerStore.edmBannerData
  return (
    <View style={styles.banner}>
      {picture ? (
        <Image source={{ uri: picture }} resizeMode="cover" style={styles.picture} />
      ) : (
        <Mail size={48} strokeWidth={1.4} color={highLightTextColor} />
      )}
      <QXText style={styles.title}>{I18n.t('EMAIL_NEWS_INTRO')}</QXText>
      <QXText style={styles.email}>{email}</QXText>
      <QXTouchableOpacity
        accessibilityLabel={action}
        onPress={() => void subscribe(!acceptEmailAd)}
        style={styles.button}
      >
        <QXText style={styles.buttonText}>{action}</QXText>
      </QXTouchableOpacity>
    </View>
  )
})

export default function UserCenterEmailNewsScreen({ navigation }: ScreenProps<'UserCenterEmailNewsScreen'>) {
  useHeader(navigation, I18n.t('EMAIL_NEWS'))
  return (
    <Page>
      <EdmSubmitComponent />
      <Card>
        {getEmailAdItemArrays().map(({ icon, title, des }) => (
          <QXTouchableItem key={title} leftImage={icon} name={I18n.t(title)} description={I18n.t(des)} />
        ))}
      </Card>
    </Page>
  )
}

const newsStyles = createStyles((colors) => ({
  banner: {
    overflow: 'hidden',
    alignItems: 'center',
    gap: VerticalSize(20),
    padding: HorizontalSize(44),
    borderRadius: Size(32),
    backgroundColor: colors.pairButtonBackgroundColor,
  },
  picture: { alignSelf: 'stretch', height: VerticalSize(240), borderRadius: Size(20) },
  title: { fontSize: Size(34), lineHeight: Size(46), fontWeight: '600', textAlign: 'center' },
  email: { color: colors.descColor, fontSize: Size(28) },
  button: {
    alignSelf: 'stretch',
    minHeight: 50,
    marginTop: VerticalSize(16),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.highLightTextColor,
    borderRadius: 25,
    backgroundColor: colors.itemBackgroundColor,
  },
  buttonText: { color: colors.highLightTextColor, fontSize: Size(32), fontWeight: '600' },
}))
