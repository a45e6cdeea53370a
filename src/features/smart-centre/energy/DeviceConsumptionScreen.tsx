/*
 * Shows the energy page of a group: its name and sums on top, then two charts and the ranking. The
 * state lives in one Consumption object, which the parts receive as a prop and observe, so a
 * change of group or period redraws them without callbacks between them. Coming to the front
 * triggers the loading, and the menu under the group's name switches groups. The group settings
 * can be reached from the header, from that menu, and from the hint shown when the totals are
 * empty.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n } from '../../../core/texts/I18n'
import { ChevronDown, Settings2, Zap } from '../../../ui/icons'
import { createDropDownList } from '../../../ui/lists/createDropDownList'
import { Page } from '../../../ui/page/Page'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ConnectionNotice } from '../core/ConnectionNotice'
import { getGroupName } from '../core/energy'
import { useCloseWithHome } from '../core/useCloseWithHome'
import { useModuleHeader } from '../core/useModuleHeader'
import { ConsumptionCompareChart, ConsumptionOverviewChart } from './charts'
import { Consumption } from './Consumption'
import { Ranking } from './Ranking'
import { Totals } from './Totals'

/**
 * Consumption is a mobx object that changes in place, so a component must be an observer to follow
 * it.
 */
interface Props {
  consumption: Consumption
  navigation: ScreenNavigation
}

/** The name of the group, which opens the menu of all groups, and its sums. */
const GroupSums = observer(function GroupSums({ consumption, navigation }: Props) {
  const styles = pageStyles.use()
  // The menu is given this view when it opens, as the element it belongs to.
  const title = useRef<View>(null)
  // Empty until a group has been chosen, and also while the chosen id is not in the list of
  // groups.
  const name = consumption.group ? getGroupName(consumption.group) : ''
  const choose = () =>
    createDropDownList(title.current, [
      ...consumption.groups.map((group) => ({
        title: getGroupName(group),
        isSelected: group.id === consumption.groupId,
        // Choosing the group already shown does nothing, as choose returns early for the same id.
        onPress: () => void consumption.choose(group.id),
      })),
      {
        title: I18n.t('DEVICE_CONSUMPTION_GROUP_SETTINGS'),
        icon: Settings2,
        onPress: () => openSettings(navigation),
      },
    ])
  return (
    <View style={styles.sum}>
      <QXTouchableOpacity
        ref={title}
        accessibilityLabel={I18n.t('DEVICE_CONSUMPTION_CHOOSE', { name })}
        onPress={choose}
        style={styles.group}
      >
        <QXText role="heading" numberOfLines={1} style={styles.name}>
          {name}
        </QXText>
        <ChevronDown size={HorizontalSize(32)} color={styles.icon.color} />
      </QXTouchableOpacity>
      <Totals total={consumption.totals} />
    </View>
  )
})

/**
 * Defined below GroupSums, which works because it is called on a press, long after the module has
 * been evaluated.
 */
const openSettings = (navigation: ScreenNavigation): void => navigation.navigate('GroupListSettingScreen')

/** The consumption of a group of meters: sums, days, the period before, and the meters that have used most. */
export default observer(function DeviceConsumptionScreen({
  navigation,
  route,
}: ScreenProps<'DeviceConsumptionScreen'>) {
  const styles = pageStyles.use()
  const fromSmartCenter = Boolean(route.params?.fromSmartCenter)
  // The initializer runs once, so the same object, with its loaded periods, lasts as long as the
  // screen. A later change of fromSmartCenter would not reach it.
  const [consumption] = useState(() => new Consumption(fromSmartCenter))
  useModuleHeader(navigation, 'DeviceConsumption', {
    source: Settings2,
    label: I18n.t('DEVICE_CONSUMPTION_GROUP_SETTINGS'),
    onPress: () => openSettings(navigation),
  })
  // This also covers the first load: while no group is chosen, refreshIfOld hands over to
  // openFirst. It is an arrow property, so it keeps its "this" when passed on its own.
  useWhenBack(navigation, consumption.refreshIfOld)
  useCloseWithHome(navigation, fromSmartCenter)
  // Set when openFirst finds no group to show; trying again clears it first. The hooks must stay
  // above this return, so that each render calls the same ones.
  if (consumption.hasFailed)
    return (
      <Page>
        <ErrorState onRetry={() => void consumption.openFirst()} />
      </Page>
    )
  // Totals that are still undefined do not count as empty, so the charts are mounted while
  // loading. Their key is the time of the last load: a new value remounts them, which resets their
  // local state.
  return (
    <Page>
      <ConnectionNotice />
      <GroupSums consumption={consumption} navigation={navigation} />
      {consumption.totals?.isEmpty ? (
        <EmptyState
          icon={Zap}
          title={I18n.t('CONSUMPTION_NOT_DEVICE_TIP')}
          buttonText={I18n.t('DEVICE_CONSUMPTION_GROUP_SETTINGS')}
          onPress={() => openSettings(navigation)}
        />
      ) : (
        <View key={consumption.shownAt} style={styles.charts}>
          <ConsumptionOverviewChart consumption={consumption} />
          <ConsumptionCompareChart consumption={consumption} />
          <Ranking consumption={consumption} navigation={navigation} />
        </View>
      )}
    </Page>
  )
})

/**
 * The icon's color is kept as a style entry because the chevron takes it as a prop, read from the
 * styles of the current look.
 */
const pageStyles = createStyles((colors) => ({
  charts: { gap: VerticalSize(36) },
  sum: {
    gap: VerticalSize(12),
    padding: HorizontalSize(32),
    paddingTop: HorizontalSize(16),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  group: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 44,
    maxWidth: '100%',
  },
  name: { flexShrink: 1 },
  icon: { color: colors.descColor },
}))
