import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { replaceFrom } from '../run/leave'
import { useBack } from '../useBack'
import { BleWifiListComponent } from '../bluetooth/BleWifiListComponent'
import { getGuideParams } from './byHand'
import { FoundDevices } from './FoundDevices'
import { askToLeave, askToStop } from './questions'
import { RefusedWifi } from './RefusedWifi'
import { SearchSuccessComponent } from './SearchSuccessComponent'
import { useTurn } from './useTurn'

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
  /** What has been added goes on the list of the page below. */
  const stop = () => {
    found.stop() // the page below calls anew at once: the phone has one call
    params.list?.keep(found.getAdded())
  }
  useBack(navigation, () =>
    askToLeave(found, () => {
      stop()
      navigation.goBack()
    }),
  )
  const { devices: waiting = [], deviceInfo = {} } = params.byHand ?? {}
  const byHand = waiting.filter(({ deviceid }) => !found.devices.some((one) => one.deviceid === deviceid))
  const [next, goHotspot] = useTurn(found, navigation, (device) => {
    if (found.devices.some(({ deviceid }) => deviceid === device.deviceid)) return // over another road, meanwhile
    stop()
    replaceFrom(navigation, route.key, 'ApGoConnectWifiScreen', getGuideParams(device, deviceInfo, params))
  })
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
        byHand={byHand}
        onPressByHand={goHotspot}
        waiting={next}
        refusedHint={<RefusedWifi {...{ found, navigation }} wifi={pairInfo} />}
      />
      <BleWifiListComponent search={found.getSearch('ble')} />
    </>
  )
})
