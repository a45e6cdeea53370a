/*
 * Lists the devices of a partner's account and sends the chosen ones to the server in one request.
 * `UIState` decides a device's place: 1 can be added, 2 has been, 3 can't be, and other values
 * aren't shown. The list on screen comes from `useLoaded`, but saving reads the devices again and
 * applies the same choice to the fresh answer. A success closes the pages if this one is still in
 * front; a failure reloads the devices and the home, and stays.
 */
import { useState } from 'react'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import { readWhole } from '../../../connectivity/http/failure'
import { accounts, PLATFORM_TYPE, type Supplier } from '../../../connectivity/partners/accounts'
import { type PartnerDevice, ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { isRecord, toList } from '../../../core/util/outside'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { HueNoDeviceMask } from '../../../families/lights/hue/HueNoDeviceMask'
import { homepage, reloadHome } from '../../../things/model/homepage'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { getDevicePicture } from '../devicePicture'
import { leavePairing } from '../run/leave'
import { openHomeInCloud } from '../run/openHomeInCloud'

const { HUE, YEE_LIGHT } = PLATFORM_TYPE
const feedbackScreen = 'NewFeedBackPairScreen'

/** The order of the list: devices that can be added, those that have been, those that can't be. */
const order = [1, 2, 3]

/** Reads the partner's devices, in the order of the list. */
async function readDevices(type: Supplier): Promise<PartnerDevice[]> {
  // The reply may be the array itself or a record that has it under `devices`.
  const toDevices = (data: unknown) => (isRecord(data) ? data['devices'] : data)
  const reply = await ThirdPartyHttp.thirdpartyDevices({ thirdparty: type })
  // The check asks for an array, so that a reply without one isn't taken for an account with no
  // devices.
  const data = readWhole(reply, (whole) => Array.isArray(toDevices(whole)))
  // Drops entries such as null, on which reading `UIState` would throw.
  const devices = toList<PartnerDevice>(toDevices(data)).filter(isRecord)
  // One pass for each state keeps the partner's order within it and drops unlisted states: 3, 1,
  // 2, 1, 4 becomes 1, 1, 2, 3.
  return order.flatMap((state) => devices.filter(({ UIState }) => UIState === state))
}
/** Reads the devices behind a loading indicator. A failure is only shown while the page is in front. */
async function loadDevices(type: Supplier, isOpen: () => boolean): Promise<PartnerDevice[]> {
  void LoadingUtil.loading()
  try {
    return await readDevices(type)
  } catch (error) {
    if (isOpen()) HttpErrorCodes.interceptorWithV2(error)
    // Thrown on, so that the caller can tell a failure from an empty list.
    throw error
  } finally {
    LoadingUtil.hiddenLoading()
  }
}

/** Adds the devices that the user has in a partner's account. */
export default function ThirdPartySyncDevicesScreen({ navigation, route }: ScreenProps<'ThirdPartySyncDevicesScreen'>) {
  const { type } = route.params
  const {
    value: devices,
    hasFailed,
    retry,
    refresh,
  } = useLoaded(type, () => loadDevices(type, () => navigation.isFocused()))
  /** Types whose devices the user has left out. */
  const [leftOut, setLeftOut] = useState<readonly unknown[]>([])
  // Only what is left out is remembered, so a device that first turns up in the second read counts
  // as chosen unless its type was left out.
  const isChosen = ({ UIState, uiid }: PartnerDevice) => UIState === 1 && !leftOut.includes(uiid)

  const save = async () => {
    // With nothing to add, or no list yet, the button just leaves.
    if (!devices?.some(isChosen)) return leavePairing(navigation)
    let partnerDevice: PartnerDevice[]
    try {
      partnerDevice = (await readDevices(type)).filter(isChosen) // another phone may have added some of them
      // Comes before the request: if the home can't be opened, nothing is sent.
      await openHomeInCloud()
      const device = { type: accounts[type].deviceCode, partnerDevice }
      // When the fresh list has nothing left to add, no request goes out and this counts as a
      // success with a count of 0, which picks the other message below.
      const reply = partnerDevice.length ? await ThirdPartyDeviceApi.createRemoteToServer(device) : { error: 0 }
      // A refusal takes the same path as a lost answer.
      if (reply.error !== 0) throw reply
    } catch (error) {
      // without an answer they may have been added
      refresh()
      reloadHome()
      return HttpErrorCodes.interceptorWithV2(error)
    }
    await homepage().catch(() => undefined) // the devices are added; their list may load later
    const count = partnerDevice.length
    ToastUtil.showToast(count ? I18n.t('DEVICE_FOUND', { count }) : I18n.t('SYNC_THERE'))
    // The user may have moved on during the request; pages opened since then mustn't be closed.
    if (navigation.isFocused()) closeAll(navigation)
  }
  const question = I18n.t(type === YEE_LIGHT ? 'CANCLE_SYNC_DEVICE_YEELIGHT' : 'SURE_CANCEL_SYNC_DEVICES')
  const isAnyChosen = devices?.some(isChosen)
  // Undefined until the list is there. The two names match the two paths at the start of `save`.
  const action = devices && I18n.t(isAnyChosen ? 'ADD' : 'FINISH')
  useHeader(navigation, I18n.t('SYNC_DEVICES'), action, save, isAnyChosen || undefined, question)
  // Works on the type, not the device: pressing a row of type 1 makes the list [1], and pressing
  // any row of that type again empties it.
  const toggleType = ({ uiid }: PartnerDevice) =>
    setLeftOut(leftOut.includes(uiid) ? leftOut.filter((one) => one !== uiid) : [...leftOut, uiid])
  if (!devices) return <Page>{hasFailed && <ErrorState onRetry={retry} />}</Page>
  // For other partners `leftOut` stays empty, so all that can be added is sent.
  const mayChoose = type === YEE_LIGHT
  return (
    <Page
      bottom={
        hasRoute(feedbackScreen) && (
          <QuietButton
            name={I18n.t('CUSTOM_CAMERA_FEEDBACK')}
            onPress={() => navigation.navigate(feedbackScreen, { isPair: true })}
          />
        )
      }
    >
      {!devices.length &&
        (type === HUE ? <HueNoDeviceMask /> : <EmptyState drawing="nothingFound" title={I18n.t('SYNC_NO_DEVICES')} />)}
      <Group
        note={devices.some(({ UIState }) => UIState === 1) && I18n.t(mayChoose ? 'SYNC_NOTE_CHOOSE' : 'SYNC_NOTE')}
      >
        {devices.map((device, index) => {
          const { name, uiid, UIState } = device
          const row = { icon: getDevicePicture(uiid), name }
          // When the user may not choose, this is false, and spreading it gives the row no press
          // handler.
          const choice = mayChoose && { several: true, onPress: () => toggleType(device) }
          if (UIState === 1) return <Row key={index} {...row} picked={isChosen(device)} {...choice} />
          return <Row key={index} {...row} value={I18n.t(UIState === 2 ? 'ADDED' : 'UNSUPPORTED')} />
        })}
      </Group>
    </Page>
  )
}
