/*
 * Shows what a FoundDevices object finds, and turns presses on the page into calls on it or into
 * navigation. The object is made once per mounted page and outlives trips to other pages, which
 * can read and extend its list. Focus starts the searches; blur stops them once no device is
 * pending, unless all are being added. Until a device is listed the page shows the searching view,
 * afterwards the list with its buttons.
 */
import { reaction, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { endPairLog } from '../../../connectivity/pairing/fusePairLog'
import { STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { closeFrom } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { BleWifiListComponent } from '../bluetooth/BleWifiListComponent'
import { BluetoothOffer } from '../bluetooth/BluetoothOffer'
import { type FromList, leavePairing } from '../run/leave'
import { useBack } from '../useBack'
import { getGuideParams } from './byHand'
import { FoundDevices, isByHand, isWanted } from './FoundDevices'
import type { FoundDevice } from './PairProgress'
import { askToLeave, askToSearchAgain, askToStop } from './questions'
import { RefusedWifi } from './RefusedWifi'
import { SearchingView } from './SearchingView'
import { SearchSuccessComponent } from './SearchSuccessComponent'
import { useTurn } from './useTurn'

const tag = 'FusePairSearchScreen '
type Props = ScreenProps<'FusePairSearchScreen'>

/** Searches anew whenever the page comes to the front, unless devices are still being added from before. */
function useSearch({ navigation, route }: Props): FoundDevices {
  // The initializer runs on the first render only, so later renders keep the same list and
  // searches.
  const [found] = useState(() => {
    const { pairInfo, added = [] } = route.params
    const next = new FoundDevices(tag, pairInfo)
    // they were added with another password, so their success doesn't show that the present one is right
    next.addEarlier(added.map((device) => ({ ...device, failure: undefined, provesNoWifi: true })))
    return next
  })
  useEffect(() => {
    // Cancels the wait that a blur has begun. It does nothing until then, so it can be called at
    // any time.
    let stopWaiting = () => undefined as void
    const onFocus = () => {
      stopWaiting()
      if (!found.isSearching) found.start()
    }
    const onBlur = () => {
      stopWaiting()
      // when() stops at once if nothing is pending, otherwise as soon as the last pending device
      // has ended. With addsAll set, the searches go on, because the page opened by addAll shows
      // their progress.
      if (!found.addsAll) stopWaiting = when(() => !found.has('pending'), found.stop)
    }
    const stops = [
      navigation.addListener('focus', onFocus),
      navigation.addListener('blur', onBlur),
      () => stopWaiting(),
      found.end,
    ]
    // The page may have been focused before the listener was added. If the event still comes,
    // isSearching keeps it from starting a second time.
    if (navigation.isFocused()) onFocus()
    return () => stops.forEach((stop) => stop())
  }, [navigation, found])
  useEffect(() => {
    // The reaction runs on changes only, not for the first value. If Bluetooth is open from the
    // start, start() has already included it.
    const stopWatching = scanAccess.watch()
    const stop = reaction(
      () => scanAccess.isAllowed && scanAccess.isOn,
      (isOpen) => isOpen && navigation.isFocused() && found.search('ble'), // it has just been switched on
    )
    return () => {
      stop()
      stopWatching()
    }
  }, [navigation, found])
  return found
}

/** Searches for new devices in all ways at once, and lists them. */
export default observer(function FusePairSearchScreen(props: Props) {
  const { navigation, route } = props
  const { pairInfo, fromLab, routerKey } = route.params
  const found = useSearch(props)
  const { devices, isLate } = found
  const list: FromList = {
    key: route.key,
    getAdded: found.getAdded,
    // An unknown uiid or place is left out rather than passed as undefined, which would overwrite
    // the value that the record already has.
    add: ({ deviceid, defaultName: name, uiid }, place) =>
      found.addOrUpdate({
        deviceid,
        name,
        ...(uiid !== undefined && { uiid }),
        ...(place && { place }),
      }),
  }

  // The callback holds all that leaving involves, so the searches go on if the user decides to
  // stay.
  useBack(navigation, () =>
    askToLeave(found, () => {
      found.log({ STEP: 'STEP_END_PAIR' })
      endPairLog(STOP_PAIR_TYPE.USER_EXIT)
      found.stop()
      if (fromLab && routerKey) closeFrom(navigation, routerKey)
      else leavePairing(navigation)
    }),
  )
  const searchAgain = (entrance: 'FOUND' | 'NOT_FOUND') => {
    found.log({ STEP: 'STEP_START_PAIR_SEARCH', RE_PAIR_ENTRANCE: entrance })
    askToSearchAgain(found)
  }
  const finish = () =>
    askToStop(found, () => {
      // stop() empties the searches and queues but not the records, so both lists can still be
      // read after it.
      found.stop()
      navigation.navigate('FinishPairingScreen', {
        addedDevice: found.getAdded(),
        failed: found.getFailed(),
        pairInfo,
      })
    })
  /** `goHotspot` guides the user into the device's network, as soon as no other device is being added. */
  const [waiting, goHotspot] = useTurn(found, navigation, (device) => {
    // Only devices that are 'init' or 'reject' count as joined by hand, so anything but 'init'
    // here is another try after a failure.
    const DEVICE_PAIR_STATUS = device.status === 'init' ? 'INIT' : 'FAILED'
    found.log({ STEP: 'STEP_TOUCH_DEVICE_STATUS', DEVICE_PAIR_STATUS, SEARCH_TYPE: 'AP', DEVICE_INFO: device })
    // With the searches ended here, the next focus finds none running and starts them anew.
    found.stop()
    navigation.navigate('ApGoConnectWifiScreen', getGuideParams(device, { pairInfo, fromLab, list }))
  })
  const press = (device: FoundDevice) => (isByHand(device) ? goHotspot(device) : found.press(device))
  const addAll = () => {
    // Has to come before navigating: it sets addsAll, and without that the blur would stop the
    // searches once nothing is pending.
    found.addAll()
    navigation.navigate('OneClickAddScreen', { found, pairInfo, fromLab, list })
  }

  // Hotspots that the cloud has refused aren't in devices, so if nothing else was found the page
  // still shows the searching view.
  if (!devices.length)
    return (
      <SearchingView
        navigation={navigation}
        isLate={isLate}
        wifi={pairInfo}
        onSearchAgain={() => searchAgain('NOT_FOUND')}
      />
    )
  // Failed devices alone don't bring up the button, though addAll() tries them again too. With one
  // 'reject' and one 'init' that is wanted, it is shown and covers both.
  const isWaiting = devices.some((device) => device.status === 'init' && isWanted(device))
  return (
    <>
      <SearchSuccessComponent
        scanedDevice={devices}
        scanTimeout={isLate}
        topAreaLeftText={I18n.t('DEVICES_FOUND')}
        topAreaRightComp={isLate && <SearchAgain onPress={() => searchAgain('FOUND')} />}
        bottomAreaTopText={isLate ? undefined : I18n.t('STOP_ADDING')}
        onPressItemRightIcon={press}
        onPressOneClick={isWaiting ? addAll : undefined}
        finishedSearch={finish}
        waiting={waiting}
        refusedHint={<RefusedWifi {...{ found, navigation }} wifi={pairInfo} />}
      >
        <BluetoothOffer />
      </SearchSuccessComponent>
      {/* while all are added, the page above opens the sheet */}
      {!found.addsAll && <BleWifiListComponent search={found.getSearch('ble')} />}
    </>
  )
})

/**
 * Offered only once the search is late. Until then the list says how to stop instead.
 */
function SearchAgain({ onPress }: { onPress(): void }) {
  const styles = linkStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={I18n.t('SEARCH_AGAIN')} onPress={onPress} style={styles.link}>
      <QXText role="value" style={styles.text}>
        {I18n.t('SEARCH_AGAIN')}
      </QXText>
    </QXTouchableOpacity>
  )
}

const linkStyles = createStyles((colors) => ({
  link: { minHeight: 44, justifyContent: 'center' },
  text: { color: colors.highLightTextColor },
}))
