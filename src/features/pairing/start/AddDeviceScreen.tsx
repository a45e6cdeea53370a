/*
 * Lists the ways that `getWaysToAdd` returns and hands the pressed one to `chooseWay`. Below them
 * come fixed rows that navigate directly. The list of all devices and the choice of Wi-Fi modes
 * are offered only if their screens are registered.
 */
import { useEffect } from 'react'
import { View } from 'react-native'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { List, QrCode, Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { NewPlatformBadge } from '../bluetooth/NewPlatformBadge'
import { chooseWay, getWaysToAdd, openAllDevices } from './waysToAdd'

/**
 * Kept as a constant so that the check for the route and the navigation to it can't drift apart.
 */
const wifiModes = 'FastModeSelectScreen'

/** The ways of adding a device that don't begin with the home Wi-Fi. */
export default function AddDeviceScreen({ navigation }: ScreenProps<'AddDeviceScreen'>) {
  const ways = getWaysToAdd()
  // Runs when the page opens and again only if `navigation` changes, so a mere redraw doesn't
  // count as another visit in the statistics.
  useEffect(() => {
    const all = (
      <CustomHeaderRightImage
        source={List}
        accessibilityLabel={I18n.t('ALL_DEVICE')}
        onPress={() => openAllDevices(navigation)}
      />
    )
    // Is `false` without that screen, and the header then gets no button.
    const rightComponent = hasRoute('AllDeviceListScreen') && all
    navigation.setOptions(headerOptionsWithRightComponent({ centerText: I18n.t('OTHER_WAYS'), rightComponent }))
    StatisticsUtil.onSubmitStatisticsEvent('BOTTOM_TAB', 'BOTTOM_TAB_CLICK', 'ADD_DEVICES_SCREEN')
  }, [navigation])
  // Has to stay below the effect, as React needs the same hooks in every render. The fixed rows
  // are left out too in this case.
  if (!ways.length) return <EmptyState drawing="noDevices" title={I18n.t('PAIR_NO_OTHER_WAYS')} />
  return (
    <Page>
      <Group>
        {ways.map((way) => (
          <View key={way.title}>
            <Row
              icon={way.icon}
              name={I18n.t(way.title)}
              description={I18n.t(way.desc)}
              onPress={() => chooseWay(way, navigation)}
            />
            {way.isNew && <NewPlatformBadge />}
          </View>
        ))}
        {hasRoute(wifiModes) && (
          <Row icon={Wifi} name={I18n.t('PAIR_OVER_WIFI')} onPress={() => navigation.navigate(wifiModes)} />
        )}
        <Row
          icon={QrCode}
          name={I18n.t('BLUETOOTH_MORE_WAYS')}
          onPress={() => navigation.navigate('ChooseBlueToothAddMode')}
        />
      </Group>
    </Page>
  )
}
