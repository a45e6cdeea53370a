/*
 * Pairs three pages of text with drawings and hands them to the pager, which keeps the current
 * page and tells the footer which one it is. The footer's button turns to the next page until the
 * last one, where it sets the guide's mark in the setting store and navigates to the entrance.
 * Nothing is translated before a render.
 */
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, screenWidth, VerticalSize } from '../../core/look/measures'
import { useIsLow } from '../../core/look/useIsLow'
import type { ScreenNavigation } from '../../core/module'
import { DataStore } from '../../core/session/DataStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { MainButton } from '../../ui/page/Buttons'
import { QXText } from '../../ui/text/QXText'
import { getEntrance } from '../navigation/InitRouteDaemon'
import { Pager } from './Pager'
import { bottomImage, brandGreen, centerImages, type Picture } from './pictures'
import { getPictureSize } from './ViewPageScreen'

/**
 * Made once, outside the components. A call during a render would give a new component type each
 * time, and React would mount the hills anew.
 */
const Horizon = bottomImage(brandGreen)

interface GuidePage {
  title: string
  text: TextKey
  tips?: TextKey
}

/**
 * The picture is renamed to `Content` because JSX takes a tag with a small first letter for a
 * built-in element, not for a variable.
 */
function Page({ picture: Content, title, text, tips }: GuidePage & { picture: Picture }) {
  const styles = guideStyles.use()
  const isLow = useIsLow()
  return (
    <View style={styles.page}>
      <View style={styles.horizon}>
        <Horizon width={screenWidth()} />
      </View>
      <View style={styles.picture}>{!isLow && <Content width={getPictureSize()} />}</View>
      <View style={styles.texts}>
        <QXText role="display" accessibilityRole="header">
          {title}
        </QXText>
        <QXText role="row">{I18n.t(text)}</QXText>
        {tips && <QXText role="value">{I18n.t(tips)}</QXText>}
      </View>
    </View>
  )
}

/**
 * A function, so that the titles are looked up at each render and not when the module loads.
 * `text` and `tips` stay keys until `Page` translates them.
 */
const getGuide = (): GuidePage[] => [
  { title: 'Orvane', text: 'GUIDE_STEP_1_TEXT' },
  { title: I18n.t('GUIDE_STEP_2_TITLE'), text: 'GUIDE_STEP_2_DESC', tips: 'GUIDE_STEP_2_TIPS' },
  { title: I18n.t('GUIDE_STEP_3_TITLE'), text: 'GUIDE_STEP_3_DESC' },
]

/** Shows users of an older version what is new, once. */
export default function AppGuideScreen({ navigation }: { navigation: ScreenNavigation }) {
  const styles = guideStyles.use()
  // Taken by position: the third drawing, the one with the timers, is skipped. The next line puts
  // the people first, so page 0 shows sharing, page 1 the rooms and page 2 the scenes, in step
  // with `getGuide`.
  const [rooms, scenes, , people] = centerImages
  const pictures = [people!, rooms!, scenes!]
  const pages = getGuide()
  // The mark is set before the app leaves this screen. The entrance is asked for at the press, so
  // it fits the state of that moment.
  const enterApp = () => {
    DataStore.settingStore.setShowAppGuide5_0()
    const { route, params } = getEntrance()
    navigation.navigate(route, params)
  }
  return (
    <SafeAreaView style={styles.screen}>
      <Pager
        pages={pages.map((page, index) => (
          <Page key={page.text} picture={pictures[index]!} {...page} />
        ))}
        footer={(page, turn) => {
          // With three pages, index 2 is the last. There the button enters the app, so `turn`
          // isn't called with an index past the end.
          const isLast = page === pages.length - 1
          return (
            <View style={styles.footer}>
              <MainButton
                name={I18n.t(isLast ? 'GUIDE_QUICK_USE' : 'VIEW_PAGE_NEXT')}
                onPress={() => (isLast ? enterApp() : turn(page + 1))}
              />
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
  texts: { minHeight: VerticalSize(400), gap: VerticalSize(24), paddingHorizontal: HorizontalSize(60) },
  footer: { paddingHorizontal: HorizontalSize(48), paddingBottom: VerticalSize(48) },
}))
