import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { ChevronDown, House, Plus, Settings2, Users } from '../../../ui/icons'
import { createDropDownList, type DropDownItem } from '../../../ui/lists/createDropDownList'
import { QXText } from '../../../ui/text/QXText'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getWaysToAdd, mayAdd } from './addDevice'
import { CompleteAccount } from './AnonymousLoginPrompt'
import { Spotlight } from './HomePageGuide'

export async function switchHome(id: string): Promise<void> {
  if (id === homeStore.currentHome.id) return
  GA_eventTrackClick('HomeSwitchClick')
  void LoadingUtil.loading()
  try {
    const reply = await HomeHttp.httpSwitchHome({ id })
    if (reply.error !== 0) throw reply
    await homeStore.saveCurrentHomeById(id)
    await homepage()
  } catch (error) {
    HttpErrorCodes.interceptorWithV2(error as never)
  } finally {
    LoadingUtil.hiddenLoading()
  }
}

const getHomes = (navigation: ScreenNavigation): DropDownItem[] => [
  ...homeStore.homeList.map(({ id, name, familyType }) => ({
    title: name,
    icon: familyType === 1 ? House : Users,
    isSelected: id === homeStore.currentHome.id,
    onPress: () => void switchHome(id),
  })),
  ...(hasRoute('HomeManageScreen')
    ? [{ title: I18n.t('HOME_MANAGE'), icon: Settings2, onPress: () => navigation.navigate('HomeManageScreen') }]
    : []),
]

/** Whose home this is, the way to the others, and the way to new devices. */
export const HomeHeader = observer(function HomeHeader({ navigation }: { navigation: ScreenNavigation }) {
  const styles = headerStyles.use()
  const { top } = useSafeAreaInsets()
  const name = useRef<View>(null)
  const add = useRef<View>(null)
  const ways = getWaysToAdd(navigation)
  return (
    <View style={[styles.header, { paddingTop: top, minHeight: HorizontalSize(116) + top }]}>
      <View style={styles.place}>
        <Spotlight on="home">
          <QXTouchableOpacity
            ref={name}
            accessibilityLabel={`${homeStore.currentHome.name ?? ''}, ${I18n.t('HOME_CHOOSE')}`}
            timeOutInterval={300}
            style={styles.home}
            onPress={() => createDropDownList(name.current, getHomes(navigation))}
          >
            <QXText accessibilityRole="header" numberOfLines={1} style={styles.name}>
              {homeStore.currentHome.name ?? 'Orvane'}
            </QXText>
            <ChevronDown size={HorizontalSize(36)} color={styles.icon.color as string} />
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
          onPress={() => mayAdd() && createDropDownList(add.current, ways)}
        >
          <Plus size={HorizontalSize(44)} color={styles.name.color as string} />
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
  place: { flex: 1, alignItems: 'flex-start' },
  home: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44, paddingHorizontal: HorizontalSize(16) },
  name: { flexShrink: 1, color: colors.textColor, fontSize: Size(44), fontWeight: '700', letterSpacing: -0.3 },
  icon: { color: colors.descColor },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
}))
