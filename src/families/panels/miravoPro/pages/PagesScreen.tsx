/*
 * Builds a screen with one card for each id in `pageIds`, from which the user opens a page or the
 * list that edits the entries of all pages. `pagesScreen` takes the kind, the title and the two
 * target screens, and returns a component for the navigator. That component gets the panel from
 * the route and starts loading names with `useNames`, while each card reads its own page through
 * `pageOf`. Both components are observers, so a changed page or a loaded name redraws the cards
 * without a reload.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { QuietButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { LtrView } from '../../../../ui/small/LtrView'
import { QXText } from '../../../../ui/text/QXText'
import { QXImage } from '../../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { PanelGlass } from '../../shared/PanelGlass'
import { getPageName } from './candidates'
import { type Kind, pageIds, pageOf } from './content'
import { describeItem, useNames } from './items'

/** How many pictures have room on a card. */
const maxPictures = 5

interface CardProps {
  panel: Thing
  kind: Kind
  id: number
  onPress(): void
}
/**
 * Ids count from 0 but wallpapers and visible page numbers from 1, so the card with id 0 gets
 * wallpaper 1 and, without a name of its own, the number 1.
 */
const PageCard = observer(function PageCard({ panel, kind, id, onPress }: CardProps) {
  const styles = cardStyles.use()
  const { items } = pageOf(panel, kind, id).getKnown()
  const name = getPageName(panel, kind, id)
  // Counts the whole page, not just the pictures: with seven entries the card shows five pictures
  // and the count 7.
  const count = items.length ? I18n.t('PAGE_COUNT', { count: items.length }) : I18n.t('PAGE_EMPTY')
  return (
    <QXTouchableOpacity accessibilityLabel={`${name}, ${count}`} onPress={onPress} style={styles.card}>
      <PanelGlass wallpaperId={id + 1} isLow>
        <LtrView style={styles.pictures}>
          {items.slice(0, maxPictures).map((item) => (
            <View key={item.id} style={styles.tile}>
              <QXImage source={describeItem(panel, kind, item).icon} style={styles.picture} />
            </View>
          ))}
        </LtrView>
      </PanelGlass>
      <View style={styles.line}>
        <QXText role="row" numberOfLines={1} style={styles.name}>
          {name}
        </QXText>
        <QXText role="value" digits>
          {count}
        </QXText>
      </View>
    </QXTouchableOpacity>
  )
})

/**
 * The four values have to belong to the same kind, which the types don't enforce. With `energy`
 * the cards would all show the same content, as `pageOf` ignores the id there.
 */
interface Options {
  kind: Kind
  title: 'MIRAVO_CONFIGURE_DEVICE' | 'MIRAVO_CONFIGURE_SCENE'
  /** The screen of one page. */
  page: 'ConfigureDeviceGroupScreen' | 'ConfigureSceneGroupScreen'
  /** The screen that edits the entries of all pages in one list. */
  choice: 'ConfigureDeviceSetScreen' | 'ConfigureSceneSetScreen'
}
/** Creates the app's screen that lists the pages of a panel's own display, with pictures of their entries. */
export const pagesScreen = ({ kind, title, page, choice }: Options) =>
  observer(function PagesScreen({ navigation, route }: ScreenProps<'ConfigureDeviceScreen'>) {
    const thing = useCurrentThing(route.params.thing, navigation)
    // Entries hold only an id, so the picture of a device outside the store depends on the type
    // that this loads.
    useNames(thing, kind)
    return (
      <Page
        navigation={navigation}
        title={I18n.t(title)}
        bottom={<QuietButton name={I18n.t('DEVICE_EDIT')} onPress={() => navigation.push(choice, { thing })} />}
      >
        {pageIds.map((id) => (
          <PageCard key={id} panel={thing} {...{ kind, id }} onPress={() => navigation.push(page, { thing, id })} />
        ))}
      </Page>
    )
  })

/**
 * Declared below its users, which works because they call `use()` only when they render, after the
 * module has run.
 */
const cardStyles = createStyles((colors) => ({
  card: { overflow: 'hidden', borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor },
  pictures: { flexDirection: 'row', gap: HorizontalSize(16), padding: HorizontalSize(24) },
  tile: {
    width: HorizontalSize(100),
    height: HorizontalSize(100),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.field,
    backgroundColor: 'rgba(255, 255, 255, 0.9)',
  },
  picture: { width: HorizontalSize(60), height: HorizontalSize(60) },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
  },
  name: { flex: 1 },
}))
