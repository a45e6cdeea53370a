import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { readHomes } from '../../../things/model/homepage'
import { homeStore, ownHome } from '../../../things/model/HomeStore'
import { goToHome } from '../../../things/model/switchHome'
import { ChevronDown, House, Plus, Settings2, Users } from '../../../ui/icons'
import { createDropDownList, type DropDownItem } from '../../../ui/lists/createDropDownList'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getWaysToAdd, mayAdd } from './addDevice'
import { CompleteAccount } from './AnonymousLoginPrompt'
import { Spotlight } from './HomePageGuide'

function choose(id: string): void {
  if (id !== homeStore.currentHome.id) GA_eventTrackClick('HomeSwitchClick')
  void goToHome(id)
}

const getHomes = (navigation: ScreenNavigation): DropDownItem[] => [
  ...homeStore.homeList.map(({ id, name, familyType }) => ({
    title: name,
    icon: familyType === ownHome ? House : Users,
    isSelected: id === homeStore.currentHome.id,
    onPress: () => choose(id),
  })),
  ...(hasRoute('HomeManageScreen')
    ? [{ title: I18n.t('HOME_MANAGE'), icon: Settings2, onPress: () => navigation.navigate('HomeManageScreen') }]
    : []),
]

/** Whose home this is, the way to the others, and the way to new devices. */
export const HomeHeader = observer(function HomeHeader({ navigation }: { navigation: ScreenNavigation }) {
  const styles = headerStyles.use()
  const { top } = useSafeAreaInsets()
  const home = useRef<View>(null)
  const add = useRef<View>(null)
  const ways = getWaysToAdd(navigation)
  // a menu of one thing would only be in the way
  const choose = () => (ways[1] ? createDropDownList(add.current, ways) : ways[0]?.onPress?.(ways[0]))
  const name = homeStore.currentHome.name ?? ''
  return (
    <View style={[styles.header, { paddingTop: top, minHeight: HorizontalSize(116) + top }]}>
      <View style={styles.place}>
        <Spotlight on="home">
          <QXTouchableOpacity
            ref={home}
            accessibilityLabel={`${name}, ${I18n.t('HOME_CHOOSE')}`}
            timeOutInterval={300}
            style={styles.home}
            onPress={() => {
              createDropDownList(home.current, () => getHomes(navigation))
              void readHomes() // somebody may just have invited the user
            }}
          >
            <QXText role="title" accessibilityRole="header" numberOfLines={1} style={styles.name}>
              {name}
            </QXText>
            <View style={styles.arrow}>
              <ChevronDown size={HorizontalSize(36)} color={styles.icon.color as string} />
            </View>
          </QXTouchableOpacity>
        </Spotlight>
      </View>
      <CompleteAccount navigation={navigation} />
      {ways.length > 0 && (
        <QXTouchableOpacity
          ref={add}
          accessibilityLabel={I18n.t('ADD_DEVICE')}
          timeOutInterval={300}
          style={styles.add}
          onPress={() => mayAdd() && choose()}
        >
          <Plus size={HorizontalSize(44)} color={styles.addIcon.color as string} />
        </QXTouchableOpacity>
      )}
    </View>
  )
})

const headerStyles = createStyles((colors) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(20),
  },
  place: { flex: 1, minWidth: 0, flexDirection: 'row' },
  home: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44, paddingHorizontal: HorizontalSize(16) },
  name: { flexShrink: 1 },
  arrow: { flexShrink: 0 },
  icon: { color: colors.descColor },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  addIcon: { color: colors.textColor },
}))
