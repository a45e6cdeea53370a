/*
 * Draws the room tabs above the devices, with two buttons for actions on the whole list. The
 * parent owns the tabs and the current page and hears of presses through `onPress`; the rest is
 * read from `homeStore` and `settingStore`. The style button flips a saved setting, which this bar
 * then reads back to choose its icon. The menu is built anew at each press of the other button, so
 * its entries fit the state at that moment. Sorting happens on another screen, which returns the
 * new order through a callback in its params.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { mayChangeHome } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import { ArrowUpDown, Ellipsis, Eye, EyeOff, LayoutGrid, List, RefreshCw, Search, Sofa } from '../../../ui/icons'
import { createDropDownList, type DropDownItem } from '../../../ui/lists/createDropDownList'
import { TabBar } from '../../../ui/lists/TabBar'
import { TabFade } from '../../../ui/lists/TabFade'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Spotlight } from './Spotlight'
import { homeSearchStore } from './homeSearchStore'
import { allThingsTab, getThingId, getThingsOf, type RoomTab, saveThingOrder } from './homeThings'
import { refreshHome } from './refresh'

interface Props {
  tabs: RoomTab[]
  /**
   * Index of the current tab. Nothing here stores it, so the parent has to change it after
   * `onPress`.
   */
  page: number
  onPress(page: number): void
  navigation: ScreenNavigation
}

/** Shows the devices as cards instead of a list, or the other way round. */
const toggleListStyle = (): void => {
  // Read once, so that the event and the saved value agree. The event names the style that is
  // left: from the list it reports `SWITCH_LIST_ITEM` and saves false.
  const { isSwitchToListStyle } = homeStore
  const from = isSwitchToListStyle ? 'SWITCH_LIST_ITEM' : 'SWITCH_COLMN_ITEM'
  StatisticsUtil.onSubmitStatisticsEvent(
    'DEVICE_LIST_SWITCH_ITEM_TYPE',
    'DEVICE_LIST_SWITCH_ITEM_TYPE',
    `DEVICE_LIST_SWITCH_ITEM_TYPE_${from}`,
  )
  void keepOnPhone(() => homeStore.saveIsSwitchToListStyle(!isSwitchToListStyle))
}

/** Opens the page that sorts the devices. It only gets names and ids, as the devices may change while it is open. */
const openSortPage = (navigation: ScreenNavigation) =>
  navigation.navigate('SortScreen', {
    sortListData: getThingsOf(allThingsTab).map((thing) => ({
      id: getThingId(thing),
      name: thing.name,
      icon: getThingPicture(thing),
    })),
    type: 'customSort',
    navOptions: {
      centerText: I18n.t('HOME_SORT_THINGS'),
      rightComponentText: I18n.t('SAVE'),
      // Takes just the ids, in their new order. The page closes if `keepOnPhone` gives a truthy
      // result; otherwise it stays open, so the user can try again.
      onRightComponentPress: async (entries: { id: string }[]) => {
        if (await keepOnPhone(() => saveThingOrder(entries.map(({ id }) => id)))) navigation.goBack()
      },
    },
  })

const getMenuItems = (navigation: ScreenNavigation): DropDownItem[] => {
  // Title, icon and the value to save all follow from this one reading, so the entry does what it
  // says even if the setting changes while the menu is open. An unset value counts as not hiding.
  const hides = Boolean(homeStore.isHideOfflineThing)
  // Entries that don't apply are left out by spreading an empty array. Sorting needs two shown
  // things: if hiding leaves one of three devices, there is nothing to sort. The rooms entry needs
  // both the route in this build and the right to change the home.
  return [
    { title: I18n.t('SEARCH'), icon: Search, onPress: () => homeSearchStore.setHomeSearchDevice(true) },
    {
      title: I18n.t(hides ? 'HOME_SHOW_OFFLINE' : 'HOME_HIDE_OFFLINE'),
      icon: hides ? Eye : EyeOff,
      onPress: () => void keepOnPhone(() => homeStore.saveIsHideOfflineThing(!hides)),
    },
    ...(getThingsOf(allThingsTab).length > 1
      ? [{ title: I18n.t('HOME_SORT_THINGS'), icon: ArrowUpDown, onPress: () => openSortPage(navigation) }]
      : []),
    ...(hasRoute('RoomManageScreen') && mayChangeHome()
      ? [
          {
            title: I18n.t('HOME_ROOMS'),
            icon: Sofa,
            // The home's id is read at the press, not when the menu is built.
            onPress: () => navigation.push('RoomManageScreen', { homeId: homeStore.currentHome.id }),
          },
        ]
      : []),
    { title: I18n.t('HOME_REFRESH'), icon: RefreshCw, onPress: () => void refreshHome() },
  ]
}

/** Longer names are cut on the screen; screen readers say all of them. */
const maxTabWidth = 190

/** The tabs of the rooms, with the buttons for the list's style and for more actions. */
export const RoomBar = observer(function RoomBar({ tabs, page, onPress, navigation }: Props) {
  const styles = barStyles.use()
  const more = useRef<View>(null)
  const isList = homeStore.isSwitchToListStyle
  // The icon and its label tell what a press leads to, not what is shown now: in the list they
  // offer cards.
  const Style = isList ? LayoutGrid : List
  const icon = { size: HorizontalSize(40), color: styles.icon.color as string }
  const closeMore = () => void settingStore.setHomeMoreIconRedPoint()
  const tools = (
    <View style={styles.tools}>
      <TabFade color={styles.page.backgroundColor as string} />
      <QXTouchableOpacity
        accessibilityLabel={I18n.t(isList ? 'HOME_AS_CARDS' : 'HOME_AS_LIST')}
        timeOutInterval={-1}
        style={styles.tool}
        onPress={toggleListStyle}
      >
        <Style {...icon} />
      </QXTouchableOpacity>
      <QXTouchableOpacity
        ref={more}
        accessibilityLabel={I18n.t('HOME_MORE')}
        style={styles.tool}
        onPress={() => createDropDownList(more.current, getMenuItems(navigation), {}, closeMore)}
      >
        <Ellipsis {...icon} />
        {settingStore.showHomeMoreIconRedPoint && <View style={styles.dot} />}
      </QXTouchableOpacity>
    </View>
  )
  return (
    <Spotlight on="rooms">
      <TabBar fixedWidth={maxTabWidth} {...{ tabList: tabs, page, onPress }} rightComponent={tools} />
    </Spotlight>
  )
})

/**
 * `page` and `icon` style no view: their colours are read for `TabFade` and the icons. The dot is
 * placed absolutely inside the 44 by 44 button, so the icon doesn't shift when it appears or goes.
 */
const barStyles = createStyles((colors) => ({
  page: { backgroundColor: colors.appBackgroundColor },
  tools: { flexDirection: 'row', marginBottom: 8 }, // level with the names, which stand above their line
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.descColor },
  dot: {
    position: 'absolute',
    top: 11,
    end: 9,
    width: 6,
    height: 6,
    borderRadius: radius.round,
    backgroundColor: colors.errorTextColor,
  },
}))
