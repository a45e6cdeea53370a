/*
 * Puts tap scenes and automations from the shared `SceneStore` into one flat list, in which
 * headings are items like the rows. On each render the two kinds are picked from the store,
 * `getItems` joins them with their headings, and `render` turns an item into a `Head` or a
 * `SceneRowView`. Changes to the order and new scenes are allowed only if `mayChangeHome` agrees;
 * otherwise the user is told why not.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { mayChangeHome } from '../../../things/model/homeRights'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ArrowUpDown } from '../../../ui/icons'
import { LongList } from '../../../ui/lists/LongList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { hasSiri, openSiriScenes } from '../siri/openSiriScenes'
import { showRunResult } from './explainFailure'
import { refuseInHome, sceneEditor, tellWhyNoScene } from './openScene'
import { SceneNotice } from './SceneNotice'
import { estimateHeight, type SceneRow, SceneRowView, toRows } from './SceneRows'
import { SiriAddButton } from './SiriAddButton'
import { sortScenes } from './sortScenes'

interface HeadProps {
  title: TextKey
  /** Only for tap scenes, which can be sorted and started by voice. */
  scenes?: SceneEntity[]
  navigation: ScreenNavigation
}
/** The heading above the scenes of one kind, with its buttons. */
function Head({ title, scenes, navigation }: HeadProps) {
  const styles = listStyles.use()
  // The `!` holds because the sort button is drawn only when `scenes` is given. The right to
  // change the home is checked at the tap, so the button is visible to users without it, too.
  const sort = () => (mayChangeHome() ? sortScenes(scenes!, navigation) : toast('HOME_EDIT_SCENES_TIP'))
  // The two buttons have different conditions: one tap scene is enough for the voice button on a
  // device with Siri, but sorting needs at least two.
  return (
    <View style={styles.head}>
      <QXText role="heading" accessibilityRole="header" style={styles.title}>
        {I18n.t(title)}
      </QXText>
      {scenes && hasSiri() && (
        <SiriAddButton text={I18n.t('SIRI_ADD_BTN_TITLE')} onPress={() => openSiriScenes(scenes, navigation)} />
      )}
      {scenes && scenes.length > 1 && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SCENE_LIST_SORT_NORMAL_SCENE')}
          style={styles.tool}
          onPress={sort}
        >
          <ArrowUpDown size={HorizontalSize(40)} color={styles.icon.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/**
 * The two kinds are told apart by `'head' in item`, so a `SceneRow` must not get a property of
 * that name.
 */
type Item = SceneRow | { head: TextKey; scenes: SceneEntity[] }
/** The headings and rows of the list, in order. */
function getItems(taps: SceneEntity[], automations: SceneEntity[]): Item[] {
  // A kind without scenes adds no heading either. With no taps and three automations, the list is
  // the `AUTOMATE` heading and then the automations' rows; with neither kind it is empty, which is
  // what brings up the empty state below.
  return [
    ...(taps.length ? [{ head: 'PERFORMED_MANUAL' as const, scenes: taps }, ...toRows(taps, SceneType.Manual)] : []),
    ...(automations.length
      ? [{ head: 'AUTOMATE' as const, scenes: automations }, ...toRows(automations, SceneType.Auto)]
      : []),
  ]
}

interface Props {
  navigation: ScreenNavigation
  onRefresh(): Promise<unknown>
}

/** The scenes of all homes in one list: first those that a tap runs, then those that run by themselves. */
export const SceneListComponent = observer(function SceneListComponent({ navigation, onRefresh }: Props) {
  const { indicator, list, around } = usePullToRefresh(onRefresh)
  // The same `taps` array goes into `getItems` and is compared by identity in `render`. A copy
  // made on the way would leave the tap heading without its buttons.
  const taps = SceneStore.getNormalSceneList(SceneStore.sceneList)
  const automations = SceneStore.getInterSceneList(SceneStore.sceneList)
  const items = getItems(taps, automations)
  const add = () => (mayChangeHome() ? navigation.push(sceneEditor) : tellWhyNoScene())
  const empty = (
    <EmptyState
      drawing="noScenes"
      title={I18n.t('SCENE_LIST_NULL_TEXT_FIRST')}
      desc={I18n.t('SCENE_LIST_NULL_TEXT_SECOND')}
      buttonText={I18n.t('SCENE_ADD_CONDITION_TEXT')}
      onPress={add}
    />
  )
  // Both headings carry their scenes, but only the one that holds the `taps` array hands them on.
  // The automations' heading gets undefined and so shows just its title.
  const render = (item: Item) =>
    'head' in item ? (
      <Head title={item.head} scenes={item.scenes === taps ? taps : undefined} navigation={navigation} />
    ) : (
      <SceneRowView row={item} navigation={navigation} refuse={refuseInHome} onEnd={showRunResult} />
    )
  // Headings and rows share one set of keys: a heading uses its text key, a row the id of its
  // first scene, so a row must not be empty. The estimated size is that of an automation for all
  // items, headings and tap rows included.
  return (
    <View style={{ flex: 1 }} {...around}>
      <SceneNotice navigation={navigation} />
      {indicator}
      <LongList
        data={items}
        getKey={(item) => ('head' in item ? item.head : item.scenes[0]!.id!)}
        render={render}
        estimatedSize={estimateHeight(SceneType.Auto)}
        showsVerticalScrollIndicator={false}
        footer={items.length === 0 && empty}
        contentContainerStyle={{ padding: HorizontalSize(30), paddingTop: 0, flexGrow: 1 }}
        {...list}
      />
    </View>
  )
})

/**
 * The title's automatic end margin pushes the buttons to the far side. Each sort button is a 44 by
 * 44 touch area with a smaller centered icon, and the heading's negative end margin moves it
 * outwards, so that the icon and not the empty edge around it comes near the cards' edge.
 */
const listStyles = createStyles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 48, marginEnd: -HorizontalSize(20) },
  title: { marginEnd: 'auto' },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.descColor },
}))
