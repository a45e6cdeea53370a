/*
 * Shows the name of the current home and opens a menu on a press. `getMenu` builds the entries
 * from `homeStore` and leaves out those whose screen isn't registered or, for an invitation, whose
 * right is missing. A chosen home passes through `askThenLeave` before `chooseHome` switches to
 * it.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { GA_eventTrackClick } from '../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { ChevronDown, House, Settings2, UserPlus, Users } from '../../ui/icons'
import { createDropDownList, type DropDownItem } from '../../ui/lists/createDropDownList'
import { askThenLeave } from '../../ui/page/leaving'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { readHomes } from '../model/homepage'
import { mayChangeHome } from '../model/homeRights'
import { homeStore, nameHome, ownHome } from '../model/HomeStore'
import { goToHome } from '../model/switchHome'
import { inviteTo } from '../sharing/inviteTo'
import { hasNoHome } from './NoHome'

/** Opens the chosen home. Choosing the current one reloads it. */
async function chooseHome(id: string): Promise<void> {
  // Awaited first, so that the comparison below sees the home that is current after the switch.
  await goToHome(id)
  // Tracks nothing if another home is current by then.
  if (id === homeStore.currentHome.id) GA_eventTrackClick('HomeSwitchClick', { HomeNumber: homeStore.homeList.length })
}

/** The entries of the menu: the user's homes, "Invite" and "Manage". */
const getMenu = (navigation: ScreenNavigation): DropDownItem[] => [
  ...homeStore.homeList.map((home) => ({
    title: nameHome(home),
    icon: home.familyType === ownHome ? House : Users,
    isSelected: home.id === homeStore.currentHome.id,
    onPress: () => askThenLeave(() => void chooseHome(home.id)), // another tab may show a half-filled form
  })),
  ...(hasRoute('HomeChooseRoleScreen') && mayChangeHome()
    ? [
        {
          title: I18n.t('INVITE_HOME_MEMBER'),
          icon: UserPlus,
          // Reads the current home at the press, not when the menu was built.
          onPress: () => inviteTo(navigation, homeStore.currentHome),
        },
      ]
    : []),
  ...(hasRoute('HomeManageScreen')
    ? [{ title: I18n.t('HOME_MANAGE'), icon: Settings2, onPress: () => navigation.navigate('HomeManageScreen') }]
    : []),
]

/** The home's name as the title of a tab. A press opens a menu with the other homes. */
export const HomeSelector = observer(function HomeSelector({ navigation }: { navigation: ScreenNavigation }) {
  const styles = selectorStyles.use()
  // Gives `createDropDownList` the pressed view.
  const home = useRef<View>(null)
  // Without a home there is no name to show, so the general title of the tab stands in.
  // `hasNoHome` asks for more than a missing id, as it also needs `wholeHome()` to be truthy.
  const name = hasNoHome() ? I18n.t('TAB_HOME') : nameHome(homeStore.currentHome)
  return (
    <QXTouchableOpacity
      ref={home}
      accessibilityLabel={I18n.t('HOME_CHOOSE', { name })}
      style={styles.home}
      onPress={() => {
        // The menu opens with the homes known so far and doesn't wait for `readHomes`. It gets a
        // function instead of a finished list, so the entries can be built again from the store.
        createDropDownList(home.current, () => getMenu(navigation))
        void readHomes() // the user may have been invited to another one
      }}
    >
      <QXText role="title" accessibilityRole="header" numberOfLines={1} style={styles.name}>
        {name}
      </QXText>
      <View style={styles.arrow}>
        <ChevronDown size={HorizontalSize(36)} color={styles.icon.color as string} />
      </View>
    </QXTouchableOpacity>
  )
})

/**
 * Only the name may shrink: a long one is cut to its single line and the arrow stays visible.
 * `icon` isn't applied as a style; its colour is read for the arrow.
 */
const selectorStyles = createStyles((colors) => ({
  home: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44, paddingHorizontal: HorizontalSize(16) },
  name: { flexShrink: 1 },
  arrow: { flexShrink: 0 },
  icon: { color: colors.descColor },
}))
