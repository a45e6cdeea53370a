/*
 * Draws the user's own tab: the account and a settings button on top, then cards of entries. The
 * screen gets the entries from userCenterFunction and hands a press to the function that
 * openFunction has under the same id. The screen and Person are observers, so a change of the
 * store values they read draws them again. That is how the reply to refreshUser gets on screen: it
 * goes into currentUserStore, and the next render reads it from there.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { orNothing } from '../../../../connectivity/http/failure'
import { request, send } from '../../../../connectivity/http/request'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../../connectivity/statistics/StatisticsUtil'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { Settings, UserRound } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'
import { spoken } from '../../../../ui/text/spoken'
import { QXTouchableImage } from '../../../../ui/touch/QXTouchableImage'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { leftToRight } from '../../shared/countryName'
import { openFunction } from './openFunction'
import { userCenterFunction } from './userCenterFunction'
import { subscribeWeChatListener } from './weChat'

/**
 * In the reply, appForumEnterHide is what userCenterFunction reads from the store to show or hide
 * the entry “community”. Both levels are optional, so a reply without userInfo has to be expected.
 */
const homePage = request<{ getUser: object }, { userInfo?: { appForumEnterHide?: boolean } }>({
  method: 'POST',
  path: 'HOME_PAGE',
})

/** Asks the cloud whether to offer the forum, as this may change while the app runs. */
async function refreshUser(): Promise<void> {
  // Read before the request: the account may change while the reply is under way, and
  // applyUserInfo then still gets the key that was in use when the question was asked.
  const { apikey } = currentUserStore
  const reply = await orNothing('refreshUser', send(homePage, { getUser: {} }))
  // Without a reply, or with an error other than 0, the store keeps what it has, and the tab goes
  // on showing the entries as before.
  if (reply?.error === 0) await currentUserStore.applyUserInfo(reply.data?.userInfo, apikey)
}

/** The user's name and account. A guest is invited to create one. */
const Person = observer(function Person({ navigation }: { navigation: ScreenNavigation }) {
  const styles = tabStyles.use()
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  // Read from the store during the render, so that the observer notices a new name or a guest who
  // gets an account.
  const { nickname, isAnonyMousLogin, phoneNumber, email } = currentUserStore
  // The phone number goes first. The e-mail address is used just where the number is empty.
  const account = currentUserStore.getEncryptedAccountHaveHaveCountryCode(phoneNumber || email)
  const name = isAnonyMousLogin ? I18n.t('GUEST') : nickname || account
  // The account is the second line only if the nickname is the first. With the nickname “Ann”, the
  // lines are “Ann” and the account. Without one, the account has already moved up to the first
  // line, so this is empty and the second line is left out.
  const second = isAnonyMousLogin ? I18n.t('GUEST_DESC') : nickname && account
  const route = isAnonyMousLogin ? 'PerfectUserInfoIntroduceScreen' : 'UserCenterOrvaneAccountScreen'
  return (
    <QXTouchableOpacity
      accessibilityLabel={spoken(name, second)}
      onPress={() => navigation.navigate(route)}
      style={styles.person}
    >
      <View style={styles.avatar}>
        {nickname && !isAnonyMousLogin ? (
          <QXText role="title" style={styles.initial}>
            {[...nickname][0]!.toUpperCase()}
          </QXText>
        ) : (
          <UserRound size={28} color={highLightTextColor} />
        )}
      </View>
      <View style={styles.names}>
        <QXText role="title" accessibilityRole="header" numberOfLines={1}>
          {name}
        </QXText>
        {!!second && <QXText role="note">{isAnonyMousLogin ? second : leftToRight(second)}</QXText>}
      </View>
    </QXTouchableOpacity>
  )
})

/** The user's own tab: the account, help, and what there is besides the home. */
export default observer(function UserCenterScreen({ navigation }: ScreenProps<'UserCenterScreen'>) {
  const styles = tabStyles.use()
  const { top } = useSafeAreaInsets()
  // Runs when the screen mounts, not at each visit: the click is counted here once, while
  // refreshUser is also called on each later focus.
  useEffect(() => {
    StatisticsUtil.onSubmitStatisticsEvent(
      EVENT_ID.BOTTOM_TAB,
      EVENT_KEY.BOTTOM_TAB_CLICK,
      EVENT_VALUE.BOTTOM_TAB_CLICK.USER_CENTER_SCREEN,
    )
    // Mounting again is harmless here, as this replaces the earlier listener. The cleanup below
    // doesn't end it, so an answer from WeChat is still handled after the tab has gone.
    subscribeWeChatListener()
    void refreshUser()
    // The returned function removes the focus listener on unmounting. Without it, a screen that is
    // gone would go on asking the cloud.
    return navigation.addListener('focus', () => void refreshUser())
  }, [navigation])
  // userCenterFunction has to be called within this render, so that the observer tracks the store
  // values behind isShown. Each card takes its key from its first entry, shown or not, so a card
  // can't be empty and its key stays the same when entries come and go.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.header}>
        <Person navigation={navigation} />
        <QXTouchableImage
          source={Settings}
          accessibilityLabel={I18n.t('setting')}
          onPress={() => navigation.navigate('UserCenterSettingScreen')}
          style={styles.settings}
          wrapStyle={styles.settingsButton}
        />
      </View>
      <ScrollView contentContainerStyle={styles.cards}>
        {userCenterFunction().map((entries) => (
          <Group key={entries[0].id}>
            {entries.map(
              ({ id, name, icon, isShown }) =>
                isShown && <Row key={id} icon={icon} name={name} onPress={() => void openFunction[id](navigation)} />,
            )}
          </Group>
        ))}
      </ScrollView>
    </View>
  )
})

/**
 * The person takes the width that the settings button leaves, so a long name is cut to one line
 * and doesn't push the button out. The button is 48 wide around an icon of 24, which leaves 12 on
 * each side to touch. Start and end, unlike left and right, swap in right-to-left languages.
 */
const tabStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: VerticalSize(40),
    paddingBottom: VerticalSize(32),
    paddingStart: HorizontalSize(40),
    paddingEnd: HorizontalSize(16),
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(28) },
  avatar: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.pairButtonBackgroundColor,
  },
  initial: { color: colors.highLightTextColor },
  names: { flex: 1, gap: 2 },
  settingsButton: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  settings: { width: 24, height: 24 },
  cards: { gap: VerticalSize(36), padding: HorizontalSize(28), paddingTop: VerticalSize(8) },
}))
