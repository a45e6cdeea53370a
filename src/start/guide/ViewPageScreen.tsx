import { colord } from 'colord'
import { Text, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { screenWidth, Size } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { DataStore } from '../../core/session/DataStore'
import { I18n } from '../../core/texts/I18n'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { getEntrance } from '../navigation/InitRouteDaemon'
import { Pager } from './Pager'
import { getViewPageConfig, type ViewPage } from './viewPages'

function Page({ page }: { page: ViewPage }) {
  const styles = pageStyles.use()
  const dark = useQXColorScheme() === 'dark'
  const tone = dark
    ? colord(page.titleStyle.color).lighten(0.4).toHex()
    : colord(page.titleStyle.color).darken(0.08).toHex()
  const Center = page.centerImage
  const Bottom = page.bottomImage
  return (
    <View style={styles.page}>
      <View style={styles.picture}>
        <Center width={screenWidth() * 0.86} />
      </View>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[page.titleStyle, styles.title, { color: tone }]}>
          {page.title}
        </Text>
        <Text style={[page.desStyle, styles.description]}>{page.des}</Text>
      </View>
      <Bottom width={screenWidth()} />
    </View>
  )
}

/** What a newcomer sees first. One introduction is enough, so the short guide counts as seen too. */
export function ViewPageScreen({ navigation }: { navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  const pages = getViewPageConfig()
  const enter = async () => {
    await DataStore.settingStore.changeViewPageState()
    await DataStore.settingStore.setShowAppGuide5_0()
    const { route, params } = getEntrance()
    navigation.navigate(route, params)
  }
  return (
    <SafeAreaView style={styles.screen}>
      <Pager
        pages={pages.map((page) => (
          <Page key={page.id} page={page} />
        ))}
        footer={(page, turn) => {
          const last = page === pages.length - 1
          return (
            <View style={styles.footer}>
              <QXTouchableOpacity
                timeOutInterval={last ? 1200 : -1}
                accessibilityLabel={I18n.t(last ? 'VIEW_PAGE_START' : 'VIEW_PAGE_NEXT')}
                style={styles.button}
                onPress={() => (last ? void enter() : turn(page + 1))}
              >
                <Text style={styles.buttonText}>{I18n.t(last ? 'VIEW_PAGE_START' : 'VIEW_PAGE_NEXT')}</Text>
              </QXTouchableOpacity>
              <QXTouchableOpacity
                accessibilityLabel={I18n.t('VIEW_PAGE_SKIP')}
                style={[styles.skip, last && styles.hidden]}
                disabled={last}
                onPress={() => void enter()}
              >
                <Text style={styles.skipText}>{I18n.t('VIEW_PAGE_SKIP')}</Text>
              </QXTouchableOpacity>
            </View>
          )
        }}
      />
    </SafeAreaView>
  )
}

export const pageStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  page: { flex: 1, justifyContent: 'space-between' },
  picture: { flexGrow: 3, alignItems: 'center', justifyContent: 'center', paddingTop: 24 },
  texts: { paddingHorizontal: 32, gap: 12, minHeight: 150 },
  title: { fontWeight: '700', textAlign: 'center', letterSpacing: -0.4 },
  description: { color: colors.descColor, textAlign: 'center', lineHeight: Size(52) },
  footer: { paddingHorizontal: 24, paddingBottom: 12, gap: 4 },
  button: {
    minHeight: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonBackgroundColor,
  },
  buttonText: { color: colors.buttonTitleColor, fontSize: Size(34), fontWeight: '600' },
  skip: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  hidden: { opacity: 0 },
  skipText: { color: colors.descColor, fontSize: Size(30) },
}))
