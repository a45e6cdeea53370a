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
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { Settings, UserRound } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableImage } from '../../../../ui/touch/QXTouchableImage'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { leftToRight } from '../../shared/countryName'
import { LinkRow } from '../layout'
import { openFunction } from './openFunction'
import { type FunctionId, userCenterFunction } from './userCenterFunction'
import { subscribeWeChatListener } from './weChat'

const homePage = request<{ getUser: object }, { userInfo?: { appForumEnterHide?: boolean } }>({
  method: 'POST',
  path: 'HOME_PAGE',
})

/** Whether the community may be offered is up to the cloud, and may change while the app runs. */
async function refreshUser(): Promise<void> {
  const reply = await orNothing('refreshUser', send(homePage, { getUser: {} }))
  if (reply?.error === 0) await currentUserStore.applyUserInfo(reply.data?.userInfo)
}

/** Who is signed in. A guest is invited to stay. */
const Person = observer(function Person({ navigation }: { navigation: ScreenNavigation }) {
  const styles = tabStyles.use()
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const { nickname, isAnonyMousLogin, phoneNumber, email } = currentUserStore
  const account = currentUserStore.getEncryptedAccountHaveHaveCountryCode(phoneNumber || email)
  const name = isAnonyMousLogin ? I18n.t('GUEST') : nickname || account
  const second = isAnonyMousLogin ? I18n.t('GUEST_DESC') : nickname && account
  const route = isAnonyMousLogin ? 'PerfectUserInfoIntroduceScreen' : 'UserCenterOrvaneAccountScreen'
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={() => navigation.navigate(route)} style={styles.person}>
      <View style={styles.avatar}>
        {nickname && !isAnonyMousLogin ? (
          <QXText style={styles.initial}>{[...nickname][0]!.toUpperCase()}</QXText>
        ) : (
          <UserRound size={28} strokeWidth={1.8} color={highLightTextColor} />
        )}
      </View>
      <View style={styles.names}>
        <QXText accessibilityRole="header" numberOfLines={1} style={styles.name}>
          {name}
        </QXText>
        {!!second && <QXText style={styles.account}>{isAnonyMousLogin ? second : leftToRight(second)}</QXText>}
      </View>
    </QXTouchableOpacity>
  )
})

const FunctionCard = ({ entries, onPress }: { entries: Entries; onPress(id: FunctionId): void }) => {
  const styles = tabStyles.use()
  return (
    <View style={styles.card}>
      <View style={styles.rows}>
        {entries
          .filter(({ isShown }) => isShown)
          .map(({ id, name, icon }, index) => (
            <LinkRow
              key={id}
              leftImage={icon}
              leftImageStyle={styles.icon}
              name={name}
              wrapViewStyle={index > 0 && styles.line}
              onPress={() => onPress(id)}
            />
          ))}
      </View>
    </View>
  )
}
type Entries = ReturnType<typeof userCenterFunction>[number]

/** The user's own tab: the account, help, and what there is besides the home. */
export default observer(function UserCenterScreen({ navigation }: ScreenProps<'UserCenterScreen'>) {
  const styles = tabStyles.use()
  const { top } = useSafeAreaInsets()
  useEffect(() => {
    StatisticsUtil.onSubmitStatisticsEvent(
      EVENT_ID.BOTTOM_TAB,
      EVENT_KEY.BOTTOM_TAB_CLICK,
      EVENT_VALUE.BOTTOM_TAB_CLICK.USER_CENTER_SCREEN,
    )
    subscribeWeChatListener()
    void refreshUser()
    return navigation.addListener('focus', () => void refreshUser())
  }, [navigation])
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
          <FunctionCard key={entries[0].id} entries={entries} onPress={(id) => void openFunction[id](navigation)} />
        ))}
      </ScrollView>
    </View>
  )
})

const tabStyles = createStyles((colors, scheme) => {
  const isDark = scheme === 'dark'
  return {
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
      borderRadius: 30,
      backgroundColor: colors.pairButtonBackgroundColor,
    },
    initial: { color: colors.highLightTextColor, fontSize: Size(48), fontWeight: '600' },
    names: { flex: 1, gap: 2 },
    name: { fontSize: Size(42), lineHeight: Size(54), fontWeight: '700' },
    account: { color: colors.descColor, fontSize: Size(26), lineHeight: Size(36) },
    settingsButton: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
    settings: { width: 24, height: 24 },
    cards: { paddingTop: VerticalSize(8), paddingBottom: VerticalSize(16) },
    card: {
      marginHorizontal: HorizontalSize(28),
      marginBottom: VerticalSize(24),
      borderRadius: Size(16),
      ...(!isDark && { boxShadow: '0 1px 3px rgba(23,33,30,0.06)' }),
    },
    rows: { overflow: 'hidden', borderRadius: Size(16) },
    line: isDark ? { borderTopWidth: 1, borderTopColor: colors.separatorColor } : {},
    icon: { width: HorizontalSize(46), height: HorizontalSize(46), marginEnd: HorizontalSize(16) },
  }
})
