import { useEffect } from 'react'
import { View } from 'react-native'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { List, Smartphone } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { chooseWay, getWaysToAdd, openAllDevices, type WayToAdd } from './waysToAdd'

interface CellProps {
  way: WayToAdd
  onPress(): void
}
function Cell({ way: { icon: Icon, title, desc }, onPress }: CellProps) {
  const styles = gridStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={I18n.t(title)} onPress={onPress} style={[styles.cell, styles.card]}>
      <View style={styles.disc}>
        <Icon size={HorizontalSize(44)} color={styles.icon.color} />
      </View>
      <QXText role="heading">{I18n.t(title)}</QXText>
      <QXText role="note">{I18n.t(desc)}</QXText>
    </QXTouchableOpacity>
  )
}

const severalWays = 'FastModeSelectScreen'

/** The ways of adding a device that don't begin with the home Wi-Fi. */
export default function AddDeviceScreen({ navigation }: ScreenProps<'AddDeviceScreen'>) {
  const styles = gridStyles.use()
  const ways = getWaysToAdd()
  useEffect(() => {
    const all = (
      <CustomHeaderRightImage
        source={List}
        accessibilityLabel={I18n.t('ALL_DEVICES')}
        onPress={() => openAllDevices(navigation)}
      />
    )
    const rightComponent = hasRoute('AllDeviceListScreen') && all
    navigation.setOptions(headerOptionsWithRightComponent({ centerText: I18n.t('OTHER_WAYS'), rightComponent }))
    StatisticsUtil.onSubmitStatisticsEvent('BOTTOM_TAB', 'BOTTOM_TAB_CLICK', 'ADD_DEVICES_SCREEN')
  }, [navigation])
  if (!ways.length) return <EmptyState drawing="noDevices" title={I18n.t('PAIR_NO_OTHER_WAYS')} />
  return (
    <Page>
      <QXText role="note" style={styles.tips}>
        {I18n.t('PAIR_MODE_SELECT_TIPS')}
      </QXText>
      <View style={styles.grid}>
        {ways.map((way) => (
          <Cell key={way.title} way={way} onPress={() => chooseWay(way, navigation)} />
        ))}
        {ways.length > 1 && ways.length % 2 === 1 && <View style={styles.cell} />}
      </View>
      {hasRoute(severalWays) && (
        <Group>
          <Row icon={Smartphone} name={I18n.t('PAIR_OVER_WIFI')} onPress={() => navigation.navigate(severalWays)} />
        </Group>
      )}
    </Page>
  )
}

const gridStyles = createStyles((colors) => ({
  tips: { marginHorizontal: HorizontalSize(30) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  cell: { flexGrow: 1, flexBasis: '45%' },
  card: {
    gap: VerticalSize(10),
    padding: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  disc: {
    width: HorizontalSize(84),
    height: HorizontalSize(84),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  icon: { color: colors.highLightTextColor },
}))
