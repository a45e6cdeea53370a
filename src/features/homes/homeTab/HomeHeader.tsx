/*
 * Lays out the top row of the home tab: the home selector, the badge for trial users and the
 * button to add a device. The ways to add decide about that button. With none, as for a member, it
 * is absent; with one, a touch runs that way directly; with two or more, a menu opens. `mayAdd` is
 * asked at each touch and can stop it before any of this happens.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { HomeSelector } from '../../../things/cards/HomeSelector'
import { homeStore } from '../../../things/model/HomeStore'
import { Plus } from '../../../ui/icons'
import { createDropDownList } from '../../../ui/lists/createDropDownList'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getWaysToAdd, mayAdd } from './addDevice'
import { CompleteAccount } from './CompleteAccount'
import { Spotlight } from './Spotlight'

/** The name of the home, the menu of the other homes, and the button for new devices. */
export const HomeHeader = observer(function HomeHeader({ navigation }: { navigation: ScreenNavigation }) {
  const styles = headerStyles.use()
  const { top } = useSafeAreaInsets()
  // Gives the menu the button it belongs to.
  const add = useRef<View>(null)
  // only the owner of a home adds devices
  const ways = homeStore.isCurrentHomeMember() ? [] : getWaysToAdd(navigation)
  // with a single way no menu opens
  const startAdding = () => (ways[1] ? createDropDownList(add.current, ways) : ways[0]?.onPress?.(ways[0]))
  // The padding counts towards `minHeight`, so the inset is added there as well. With an inset of
  // 47 the row keeps its full `HorizontalSize(116)` below the status bar.
  return (
    <View style={[styles.header, { paddingTop: top, minHeight: HorizontalSize(116) + top }]}>
      <View style={styles.place}>
        <Spotlight on="home">
          <HomeSelector navigation={navigation} />
        </Spotlight>
      </View>
      <CompleteAccount navigation={navigation} />
      {ways.length > 0 && (
        <QXTouchableOpacity
          ref={add}
          accessibilityLabel={I18n.t('ADD_DEVICE')}
          style={styles.add}
          onPress={() => mayAdd() && startAdding()}
        >
          <Plus size={HorizontalSize(44)} color={styles.addIcon.color as string} />
        </QXTouchableOpacity>
      )}
    </View>
  )
})

/**
 * `minWidth: 0` lets the selector shrink when a long name meets the badge and the button. The
 * button stays 44 points wide and high whatever the window, while the icon in it scales.
 */
const headerStyles = createStyles((colors) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(20),
  },
  place: { flex: 1, minWidth: 0, flexDirection: 'row' },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  addIcon: { color: colors.textColor },
}))
