import { Text, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { createStyles } from '../../core/look/createStyles'
import { screenWidth, Size } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { DataStore } from '../../core/session/DataStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { House } from '../../ui/icons'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { getEntrance } from '../navigation/InitRouteDaemon'
import { Pager } from './Pager'
import { bottomImage, type Picture } from './pictures'
import { getCenterPictures } from './viewPages'

const Horizon = bottomImage('#0D7A63')

/** The title on a band of colour that fades away from its first letter. */
function Title({ text }: { text: TextKey }) {
  const styles = guideStyles.use()
  return (
    <View style={styles.title}>
      <Svg width="100%" height="100%" style={styles.band} aria-hidden>
        <Defs>
          <LinearGradient id="band" x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor="#859CD9" stopOpacity={0.55} />
            <Stop offset="1" stopColor="#859CD9" stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill="url(#band)" />
      </Svg>
      <Text accessibilityRole="header" style={styles.titleText}>
        {I18n.t(text)}
      </Text>
    </View>
  )
}

function Page({ picture: Content, children }: { picture: Picture; children: React.ReactNode }) {
  const styles = guideStyles.use()
  return (
    <View style={styles.page}>
      <View style={styles.horizon}>
        <Horizon width={screenWidth()} height={screenWidth() * 0.5} />
      </View>
      <View style={styles.picture}>
        <Content width={screenWidth() * 0.82} />
      </View>
      <View style={styles.texts}>{children}</View>
    </View>
  )
}

/** For those who know an older Orvane: what is new, in three pages, once. */
export function AppGuideScreen({ navigation }: { navigation: ScreenNavigation }) {
  const styles = guideStyles.use()
  const pictures = getCenterPictures()
  const enter = async () => {
    await DataStore.settingStore.setShowAppGuide5_0()
    const { route, params } = getEntrance()
    navigation.navigate(route, params)
  }
  const pages = [
    <Page key="1" picture={pictures[3]!}>
      <Text style={styles.headline}>Orvane</Text>
      <Text style={styles.description}>{I18n.t('GUIDE_STEP_1_TEXT')}</Text>
      <House color={styles.titleText.color as string} size={28} strokeWidth={1.8} />
    </Page>,
    <Page key="2" picture={pictures[0]!}>
      <Title text="GUIDE_STEP_2_TITLE" />
      <Text style={styles.description}>{I18n.t('GUIDE_STEP_2_DESC')}</Text>
      <Text style={styles.tips}>{I18n.t('GUIDE_STEP_2_TIPS')}</Text>
    </Page>,
    <Page key="3" picture={pictures[1]!}>
      <Title text="GUIDE_STEP_3_TITLE" />
      <Text style={styles.description}>{I18n.t('GUIDE_STEP_3_DESC')}</Text>
    </Page>,
  ]
  return (
    <SafeAreaView style={styles.screen}>
      <Pager
        pages={pages}
        footer={(page, turn) => {
          const last = page === pages.length - 1
          const label = I18n.t(last ? 'GUIDE_QUICK_USE' : 'VIEW_PAGE_NEXT')
          return (
            <View style={styles.footer}>
              <QXTouchableOpacity
                timeOutInterval={last ? 1200 : -1}
                accessibilityLabel={label}
                style={styles.button}
                onPress={() => (last ? void enter() : turn(page + 1))}
              >
                <Text style={styles.buttonText}>{label}</Text>
              </QXTouchableOpacity>
            </View>
          )
        }}
      />
    </SafeAreaView>
  )
}

const guideStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  page: { flex: 1 },
  horizon: { position: 'absolute', bottom: 0, start: 0, end: 0 },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  texts: { minHeight: 200, paddingHorizontal: 32, gap: 14, alignItems: 'flex-start' },
  title: { alignSelf: 'stretch', borderRadius: 6, overflow: 'hidden' },
  band: { position: 'absolute' },
  titleText: {
    color: colors.textColor,
    fontSize: Size(48),
    fontWeight: '700',
    paddingVertical: 6,
    paddingHorizontal: 12,
  },
  headline: { color: colors.textColor, fontSize: Size(60), fontWeight: '700' },
  description: { color: colors.textColor, fontSize: Size(32), lineHeight: Size(48) },
  tips: { color: colors.descColor, fontSize: Size(28), lineHeight: Size(42) },
  footer: { paddingHorizontal: 24, paddingBottom: 24 },
  button: {
    minHeight: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonBackgroundColor,
  },
  buttonText: { color: colors.buttonTitleColor, fontSize: Size(34), fontWeight: '600' },
}))
