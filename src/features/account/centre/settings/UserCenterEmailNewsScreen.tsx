/*
 * Shows an invitation to the e-mail news, with buttons that depend on what `currentUserStore`
 * knows of the user's choice. A press sends the wish to the cloud, and only after success is the
 * choice noted in the store. As the screen observes the store, the buttons then follow by
 * themselves.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Image, View } from 'react-native'
import { attempt } from '../../../../core/launch/attempt'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'
import { Gift, Lightbulb, Mail, Sparkles } from '../../../../ui/icons'
import { MainButton, QuietButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'
import { sendNewsWish } from '../../shared/saveNewsWish'
import { EdmBannerStore } from '../lab/EdmBannerStore'
import { reloadProfile } from '../refuse'
import { useProfile } from '../useProfile'

/**
 * `as const` keeps the titles and descriptions as literal text keys, which `I18n.t` needs, instead
 * of plain strings.
 */
const getEmailAdItemArrays = () =>
  [
    { icon: Sparkles, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_1', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_1' },
    { icon: Lightbulb, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_2', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_2' },
    { icon: Gift, title: 'MY_SUBSCRIPTION_BENEFIT_TITLE_3', des: 'MY_SUBSCRIPTION_BENEFIT_DESC_3' },
  ] as const

/** Subscribes to the news, or ends the subscription. */
async function subscribe(accept: boolean): Promise<void> {
  const success = accept ? 'EMAIL_NEWS_ON' : 'EMAIL_NEWS_OFF'
  // The cloud comes first: if it refuses, the store keeps the former choice and the buttons stay
  // as they were.
  const reply = await ask(() => sendNewsWish(accept), { success, reload: reloadProfile })
  // Noting the choice on the phone is a separate attempt, made after the cloud has already
  // accepted it.
  if (reply) await attempt('news', () => currentUserStore.changedEmailAdAccept(accept))
}

/** The invitation to news by e-mail. */
const EdmSubmitComponent = observer(function EdmSubmitComponent() {
  const styles = newsStyles.use()
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const picture = EdmBannerStore.edmBannerData
  // Holds the address of the picture that failed to load, not a flag. The mail icon replaces that
  // picture, but if the store later gets a different address, the new picture is tried.
  const [broken, setBroken] = useState<string>()
  return (
    <View style={styles.banner}>
      {picture && picture !== broken ? (
        <Image source={{ uri: picture }} resizeMode="cover" style={styles.picture} onError={() => setBroken(picture)} />
      ) : (
        <Mail size={48} color={highLightTextColor} />
      )}
      <QXText role="heading" style={styles.centred}>
        {I18n.t('EMAIL_NEWS_INTRO')}
      </QXText>
      <QXText role="value">{currentUserStore.email}</QXText>
    </View>
  )
})

/** Subscribes to news by e-mail, or ends that. Both are offered while the user's choice isn't known. */
export default observer(function UserCenterEmailNewsScreen({ navigation }: ScreenProps<'UserCenterEmailNewsScreen'>) {
  useHeader(navigation, I18n.t('EMAIL_NEWS'))
  useProfile()
  // A known refusal leaves only the button to subscribe, and an accepted subscription only the one
  // to end it. If nothing is known and `acceptEmailAd` is false, both conditions hold and both
  // buttons appear.
  const { acceptEmailAd, isEmailAdKnown } = currentUserStore
  return (
    <Page
      bottom={
        <>
          {!acceptEmailAd && <MainButton name={I18n.t('EMAIL_NEWS_SUBSCRIBE')} onPress={() => subscribe(true)} />}
          {(acceptEmailAd || !isEmailAdKnown) && (
            <QuietButton name={I18n.t('EMAIL_NEWS_UNSUBSCRIBE')} onPress={() => subscribe(false)} />
          )}
        </>
      }
    >
      <EdmSubmitComponent />
      <Group>
        {getEmailAdItemArrays().map(({ icon, title, des }) => (
          <Row key={title} icon={icon} name={I18n.t(title)} description={I18n.t(des)} />
        ))}
      </Group>
    </Page>
  )
})

/**
 * The picture's negative margins cancel the banner's padding, so it reaches the top and side
 * edges, and `overflow` clips it to the rounded corners. The top margin uses `HorizontalSize` too,
 * because the padding does: with `VerticalSize` the two might not cancel out. Change the three 44s
 * together.
 */
const newsStyles = createStyles((colors) => ({
  banner: {
    alignItems: 'center',
    gap: VerticalSize(16),
    padding: HorizontalSize(44),
    overflow: 'hidden',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  picture: {
    alignSelf: 'stretch',
    height: VerticalSize(300),
    marginTop: -HorizontalSize(44),
    marginHorizontal: -HorizontalSize(44),
    marginBottom: VerticalSize(12),
  },
  centred: { textAlign: 'center' },
}))
