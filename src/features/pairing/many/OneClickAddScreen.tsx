/*
 * Draws the devices of `found`, a live object from the route params, in two lists: those that are
 * added without help and those whose network the user must join. As an observer it redraws when
 * `found` changes. Its three ways out, going back, a hotspot's turn and finishing, stop `found`
 * before they navigate.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { BleWifiListComponent } from '../bluetooth/BleWifiListComponent'
import { replaceFrom } from '../run/leave'
import { useBack } from '../useBack'
import { getGuideParams } from './byHand'
import { isByHand } from './FoundDevices'
import { askToLeave, askToStop } from './questions'
import { RefusedWifi } from './RefusedWifi'
import { SearchSuccessComponent } from './SearchSuccessComponent'
import { useTurn } from './useTurn'

/** Adds all devices that the search of the page below has found, and those that it still finds. */
export default observer(function OneClickAddScreen({ navigation, route }: ScreenProps<'OneClickAddScreen'>) {
  const { params } = route
  const { found, pairInfo } = params
  useBack(navigation, () =>
    askToLeave(found, () => {
      // Must come before `goBack`, or this search would still run when the page below starts its
      // own.
      found.stop()
      navigation.goBack()
    }),
  )
  // `goHotspot` queues the pressed device, `waiting` is the one in the queue, and the callback
  // runs when its turn comes.
  const [waiting, goHotspot] = useTurn(found, navigation, (device) => {
    found.stop()
    replaceFrom(navigation, route.key, 'ApGoConnectWifiScreen', getGuideParams(device, params))
  })
  const finish = () =>
    askToStop(found, () => {
      found.stop()
      // The lists are read only now, after any question, so they include what was added while the
      // dialog was open.
      replaceFrom(navigation, route.key, 'FinishPairingScreen', {
        addedDevice: found.getAdded(),
        failed: found.getFailed(),
        pairInfo,
      })
    })
  return (
    <>
      <SearchSuccessComponent
        scanedDevice={found.devices.filter((device) => !isByHand(device))}
        topAreaLeftText={I18n.t('DEVICES_FOUND')}
        bottomAreaTopText={found.isLate ? undefined : I18n.t('STOP_ADDING')}
        onPressItemRightIcon={found.press}
        finishedSearch={finish}
        byHand={found.devices.filter(isByHand)}
        onPressByHand={goHotspot}
        waiting={waiting}
        refusedHint={<RefusedWifi {...{ found, navigation }} wifi={pairInfo} />}
      />
      <BleWifiListComponent search={found.getSearch('ble')} />
    </>
  )
})
