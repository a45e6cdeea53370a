/*
 * Turns the configured pages into pager content and offers two ways out: the main button on the
 * last page and a skip button on the earlier ones. Both run the same function, which records the
 * introduction and the short guide as seen and then navigates to the entrance. The pager owns the
 * page index; this screen only reads it in the footer. The picture size is shared with the short
 * guide, so drawings are equally wide in both.
 */
import { colord } from 'colord'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, screenHeight, screenWidth, VerticalSize } from '../../core/look/measures'
import { useIsLow } from '../../core/look/useIsLow'
import type { ScreenNavigation } from '../../core/module'
import { DataStore } from '../../core/session/DataStore'
import { I18n } from '../../core/texts/I18n'
import { MainButton } from '../../ui/page/Buttons'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { getEntrance } from '../navigation/InitRouteDaemon'
import { Pager } from './Pager'
import { getViewPageConfig, type ViewPage } from './viewPages'

/** Width of a page's picture. It is smaller on short phones, so that nothing is cut off. */
export const getPictureSize = (): number => Math.min(screenWidth() * 0.86, screenHeight() * 0.38)

function Page({ page }: { page: ViewPage }) {
  const styles = pageStyles.use()
  // Only the colour is taken from the page's title style; the size of the title comes from the
  // `display` role.
  const { color } = page.titleStyle
  const isDark = useQXColorScheme() === 'dark' // the pages' own colours are too bright in the dark
  // In light mode the page's colour loses 8 points of lightness: `#093f76` goes from about 25% to
  // about 17%. In dark mode the theme's text colour replaces it.
  const tone = isDark ? styles.title.color : colord(color).darken(0.08).toHex()
  // Capital letters are needed here, as JSX would take a tag with a small first letter for a
  // built-in element.
  const Center = page.centerImage
  const Bottom = page.bottomImage
  // When this is true, both the picture and the hills are left out, and the texts get the room.
  // Otherwise the smaller limit sets the picture's width: on a screen of 390 by 844 that is 844 *
  // 0.38, about 321, and not 390 * 0.86, about 335.
  const isLow = useIsLow()
  return (
    <View style={styles.page}>
      <View style={styles.picture}>{!isLow && <Center width={getPictureSize()} />}</View>
      <View style={styles.texts}>
        <QXText role="display" accessibilityRole="header" style={[styles.centred, { color: tone }]}>
          {page.title}
        </QXText>
        <QXText role="row" style={styles.description}>
          {page.des}
        </QXText>
      </View>
      {!isLow && <Bottom width={screenWidth()} />}
    </View>
  )
}

/**
 * The introduction for new users. It also counts as the short guide for users of an older version, which isn't shown
 * then.
 */
export default function ViewPageScreen({ navigation }: { navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  // Built anew at each render, so the texts follow the current language. The ids stay the same,
  // and with them the keys of the pages.
  const pages = getViewPageConfig()
  // Runs for the last button and for skipping alike, so a skipped introduction counts as seen,
  // too. Navigation doesn't wait for the first change to finish.
  const enter = () => {
    void DataStore.settingStore.changeViewPageState()
    DataStore.settingStore.setShowAppGuide5_0()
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
          // On the last page the skip button becomes transparent and disabled but stays in the
          // layout. If it were removed, the footer would shrink and the main button would move
          // under the user's finger.
          const isLast = page === pages.length - 1
          return (
            <View style={styles.footer}>
              <MainButton
                name={I18n.t(isLast ? 'VIEW_PAGE_START' : 'VIEW_PAGE_NEXT')}
                onPress={() => (isLast ? enter() : turn(page + 1))}
              />
              <QXTouchableOpacity
                accessibilityLabel={I18n.t('VIEW_PAGE_SKIP')}
                style={[styles.skip, isLast && styles.hidden]}
                disabled={isLast}
                disabledStyle={{}}
                onPress={enter}
              >
                <QXText role="body" style={styles.skipText}>
                  {I18n.t('VIEW_PAGE_SKIP')}
                </QXText>
              </QXTouchableOpacity>
            </View>
          )
        }}
      />
    </SafeAreaView>
  )
}

/**
 * `title` is not put on an element as a style: `Page` only reads its colour for dark mode.
 * `hidden` changes nothing but the opacity, so the skip button keeps its minimum height of 44.
 */
const pageStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  page: { flex: 1, justifyContent: 'space-between' },
  picture: { flexGrow: 3, alignItems: 'center', justifyContent: 'center', paddingTop: VerticalSize(40) },
  texts: { minHeight: VerticalSize(260), gap: VerticalSize(20), paddingHorizontal: HorizontalSize(60) },
  title: { color: colors.textColor },
  centred: { textAlign: 'center' },
  description: { color: colors.descColor, textAlign: 'center' },
  footer: { gap: VerticalSize(8), paddingHorizontal: HorizontalSize(48), paddingBottom: VerticalSize(24) },
  skip: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  hidden: { opacity: 0 },
  skipText: { color: colors.descColor },
}))
