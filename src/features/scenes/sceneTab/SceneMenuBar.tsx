/*
 * Draws the bar of a scene list: a drop-down that picks a home, and icon buttons for the log, the
 * single list, sorting and search. The chosen home isn't kept in the bar: a press on an entry
 * saves it through `SceneStore`, and `getChosenHome` supplies it to the drop-down's title and its
 * selected entry. The scenes come in as a prop, and their number decides which buttons appear
 * beside the filter.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore, nameHomeOf } from '../../../things/model/HomeStore'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ArrowUpDown, ChevronDown, ChevronUp, History, Rows3, Search } from '../../../ui/icons'
import { createDropDownList } from '../../../ui/lists/createDropDownList'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { sceneLayout } from './sceneLayout'
import { SiriAddButton } from './SiriAddButton'
import { hasSiri, openSiriScenes } from '../siri/openSiriScenes'
import { getChosenHome } from './shownScenes'
import { sortScenes } from './sortScenes'

/** The choices of the home filter. */
function getHomes() {
  // Held in a variable because the title below is chosen by identity (`home === all`), so the list
  // must contain this very object.
  const all = SceneStore.defaultSceneFilterfamily()
  // With no chosen home, or one whose id is undefined, the id of `all` is used, which marks the
  // entry for all homes as selected.
  const { id = all.id } = getChosenHome() ?? {}
  return [all, ...homeStore.homeList].map((home) => ({
    title: home === all ? I18n.t('ALL_HOMES') : nameHomeOf(home.id),
    isSelected: home.id === id,
    onPress: () => SceneStore.saveSceneFilterFamily(home),
  }))
}

const HomeFilter = observer(function HomeFilter() {
  const styles = barStyles.use()
  const anchor = useRef<View>(null)
  // Only turns the arrow; the list itself is drawn by `createDropDownList`.
  const [isOpen, setOpen] = useState(false)
  const home = getChosenHome()
  const title = home ? nameHomeOf(home.id, home.name) : I18n.t('ALL_HOMES')
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const openMenu = () => {
    setOpen(true)
    // The entries are built at the press, so they show the homes and the selection of that moment.
    // The last argument turns the arrow back, and without it the arrow would keep pointing up.
    createDropDownList(anchor.current, getHomes(), {}, () => setOpen(false))
  }
  return (
    <QXTouchableOpacity
      ref={anchor}
      accessibilityLabel={`${title}, ${I18n.t('SCENE_FILTER')}`}
      style={styles.filter}
      onPress={openMenu}
    >
      <QXText role="value" numberOfLines={1} style={styles.home}>
        {title}
      </QXText>
      <Arrow size={HorizontalSize(32)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
})

interface Props {
  /**
   * Here it only decides whether the Siri button may appear; the other tools are the same for both
   * kinds.
   */
  showType: SceneType
  /** What the list shows now. */
  scenes: SceneEntity[]
  navigation: ScreenNavigation
  onSearch(): void
}

/** The chosen home and the buttons of its list: log, layout, order, search. */
export const SceneMenuBar = observer(function SceneMenuBar({ showType, scenes, navigation, onSearch }: Props) {
  const styles = barStyles.use()
  // Tests all scenes of the store, not the `scenes` prop. A chosen home without scenes must keep
  // the bar, or the user couldn't switch to another home.
  if (!SceneStore.sceneList.length) return null
  const order = {
    label: I18n.t('SCENE_LIST_SORT_NORMAL_SCENE'),
    Icon: ArrowUpDown,
    onPress: () => sortScenes(scenes, navigation),
  }
  // One scene gives log, layout and search; from two on, sorting comes before search. The label
  // also serves as the React key, so no two entries may share one.
  const ofScenes = [
    { label: I18n.t('SCENE_LOG'), Icon: History, onPress: () => navigation.navigate('SceneLogHistoryList') },
    { label: I18n.t('SCENE_SINGLE_LIST'), Icon: Rows3, onPress: () => sceneLayout.choose('single') },
    ...(scenes.length > 1 ? [order] : []),
    { label: I18n.t('SEARCH_SCENE_IN_CURRENT_HOME'), Icon: Search, onPress: onSearch },
  ]
  // An empty list leaves only the home filter.
  const tools = scenes.length ? ofScenes : []
  return (
    <View style={styles.bar}>
      <HomeFilter />
      {scenes.length > 0 && showType === SceneType.Manual && hasSiri() && (
        <SiriAddButton text={I18n.t('SIRI_ADD_BTN_TITLE')} onPress={() => openSiriScenes(scenes, navigation)} />
      )}
      {tools.map(({ label, Icon, onPress }) => (
        <QXTouchableOpacity key={label} accessibilityLabel={label} style={styles.tool} onPress={onPress}>
          <Icon size={HorizontalSize(40)} color={styles.icon.color as string} />
        </QXTouchableOpacity>
      ))}
    </View>
  )
})

/**
 * The automatic end margin of `filter` pushes the buttons to the far end, and `flexShrink` on it
 * and on `home` lets a long home name be cut instead of pushing them out.
 */
const barStyles = createStyles((colors) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingStart: HorizontalSize(30),
    paddingEnd: HorizontalSize(10),
  },
  /** As wide as its text, since the arrow of the list of homes points to its middle. */
  filter: { flexShrink: 1, marginEnd: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  home: { flexShrink: 1 },
  icon: { color: colors.descColor },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
}))
