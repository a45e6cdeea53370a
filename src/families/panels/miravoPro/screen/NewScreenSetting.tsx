/*
 * Shows a card for each page that has content and lets the user tick the ones to show. The ticks
 * live in a draft of the panel's record: `splitPages` reads the shown pages from it, and a tap
 * sends the new choice through `arrangePages` back into it. The draft goes to `Page`, and its
 * unsaved value also goes to the page for sorting, which can save it in place of this one.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useDraft } from '../../../../things/changes/Draft'
import { toggleEntry } from '../../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { LayoutGrid } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'
import { QXImage } from '../../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { Wallpaper } from '../../switchPanel/wallpapers'
import { CheckMark } from './CheckMark'
import { arrangePages, getFirstPageName, getPages, type PanelPage, shownPagesOf, splitPages } from './shownPages'

interface CardProps extends Omit<PanelPage, 'id'> {
  isShown: boolean
  /** Absent for a page that can't be taken away. */
  onPress?(): void
}
/**
 * Without `onPress` the card is a disabled checkbox: its name takes the quiet colour, and a text
 * stands where the tick would be. The first page of devices is drawn this way, as it can't be
 * hidden.
 */
function PageCard({ name, icon, isShown, onPress }: CardProps) {
  const styles = cardStyles.use()
  return (
    <View style={styles.place}>
      <QXTouchableOpacity
        accessibilityRole="checkbox"
        accessibilityLabel={name}
        aria-checked={isShown}
        disabled={!onPress}
        disabledStyle={{}}
        timeOutInterval={-1}
        onPress={onPress}
        style={styles.card}
      >
        <View style={styles.screen}>
          <Wallpaper id={1} />
          <View style={styles.tile}>
            <QXImage source={icon} style={styles.icon} />
          </View>
        </View>
        <View style={styles.line}>
          <QXText role="row" numberOfLines={1} style={[styles.name, !onPress && styles.quiet]}>
            {name}
          </QXText>
          {onPress ? <CheckMark value={isShown} /> : <QXText role="small">{I18n.t('DEFAULT_SCREEN_UIID195')}</QXText>}
        </View>
      </QXTouchableOpacity>
    </View>
  )
}

/** Chooses which pages the panel shows. */
export default observer(function NewScreenSetting({ navigation, route }: ScreenProps<'NewScreenSetting'>) {
  const styles = cardStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => shownPagesOf(thing))
  // `getPages` makes new objects on each call, and `shown.includes(page)` below compares objects.
  // The split and the cards therefore have to use this one list; with a second call, no card would
  // be ticked.
  const pages = getPages(thing)
  // A record of `thingList`, `web`, `energy` gives `web`, `energy` if both have content.
  // `thingList` isn't among `pages`, so it drops out here and gets its fixed card below.
  const { shown } = splitPages(draft.value, pages)
  const togglePage = (page: PanelPage) => {
    // Each tap builds on the stored record, so entries that aren't in `pages`, `thingList` among
    // them, keep the places that they have there. Earlier ticks aren't lost, because `shown` was
    // split from the draft.
    const stored = shownPagesOf(thing).getKnown()
    draft.edit(arrangePages(stored, pages, toggleEntry(shown, page, splitPages(stored, pages).shown)))
  }
  const openPageOrder = () =>
    navigation.push('PanelScreenSortScreen', {
      thing,
      chosen: draft.value,
      // Takes over the record that has just been stored. With its former value, this draft would
      // still hold the order from before, and saving it here would undo the sorting.
      onSaved: () => draft.edit(shownPagesOf(thing).getKnown()), // that page saves what was ticked here
    })
  return (
    <Page navigation={navigation} title={I18n.t('SCREEN_SETTING_UIID195')} draft={draft}>
      <QXText role="note" style={styles.note}>
        {I18n.t('PANEL_PAGES_NOTE')}
      </QXText>
      <View style={styles.cards}>
        <PageCard name={getFirstPageName(thing)} icon={LayoutGrid} isShown />
        {pages.map((page) => (
          <PageCard key={page.id} {...page} isShown={shown.includes(page)} onPress={() => togglePage(page)} />
        ))}
      </View>
      <Group>
        <Row name={I18n.t('PANEL_PAGES_ORDER')} onPress={openPageOrder} />
      </Group>
    </Page>
  )
})

/**
 * The negative margin of `cards` cancels the padding of `place` at the outer edges. Two cards in a
 * row are thus 8 + 8 = 16 apart, yet line up with the rest of the page.
 */
const cardStyles = createStyles((colors) => ({
  note: { marginHorizontal: HorizontalSize(30) },
  cards: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(8) },
  place: { width: '50%', padding: HorizontalSize(8) },
  card: {
    flexGrow: 1,
    padding: HorizontalSize(16),
    gap: HorizontalSize(16),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  screen: {
    aspectRatio: 1.6,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: HorizontalSize(8),
    borderColor: '#0e1113',
    borderRadius: radius.field,
  },
  tile: { padding: HorizontalSize(16), borderRadius: radius.field, backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  icon: { width: HorizontalSize(48), height: HorizontalSize(48), tintColor: '#1c2522' },
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12), minHeight: HorizontalSize(52) },
  name: { flex: 1 },
  quiet: { color: colors.descColor },
}))
