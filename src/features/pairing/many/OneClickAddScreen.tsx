import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { replaceFrom } from '../run/leave'
import { useBack } from '../useBack'
import { BleWifiListComponent } from '../bluetooth/BleWifiListComponent'
import { FoundDevices } from './FoundDevices'
import { getFoundName } from './FoundRow'
import { askToLeave, askToStop } from './questions'
import { RefusedWifi } from './RefusedWifi'
import { SearchSuccessComponent } from './SearchSuccessComponent'

const tag = 'OneClickAddScreen '

/** Adds all that the search has found, and what it still finds. The searches are this page's own now. */
export default observer(function OneClickAddScreen({ navigation, route }: ScreenProps<'OneClickAddScreen'>) {
  const { params } = route
  const { pairInfo } = params
  const [found] = useState(() => new FoundDevices(tag, pairInfo, true))
  useEffect(() => {
    found.takeOver({
      devices: params.espOrBleDevice,
      searches: { esp: params.mulEspPairingProgress, ble: params.blePairingProgress, ap: params.apPairingProgress },
      queues: { ble: params.bleDevicePairQueue, ap: params.apDevicePairQueue },
    })
    return found.end
  }, [found, params])
  useBack(navigation, () =>
    askToLeave(found, () => {
      found.stop() // the page below calls anew at once: the phone has one call
      for (const device of found.getAdded())
        params.list?.add({ deviceid: device.deviceid!, defaultName: getFoundName(device), uiid: device.uiid })
      navigation.goBack()
    }),
  )
  const finish = () =>
    askToStop(found, () => {
      found.stop()
      replaceFrom(navigation, route.key, 'FinishPairingScreen', { addedDevice: found.getAdded(), pairInfo })
    })
  return (
    <>
      <SearchSuccessComponent
        scanedDevice={found.devices}
        topAreaLeftText={I18n.t('DEVICES_FOUND')}
        bottomAreaTopText={I18n.t('STOP_ADDING')}
        onPressItemRightIcon={found.press}
        finishedSearch={finish}
      >
        <RefusedWifi {...{ found, navigation }} wifi={pairInfo} />
      </SearchSuccessComponent>
      <BleWifiListComponent search={found.getSearch('ble')} />
    </>
  )
})
