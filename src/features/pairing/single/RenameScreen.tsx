/*
 * Asks for the name and room of a device that was just paired and saves them in the cloud. For a
 * device paired by QR code this save is also what adds it to the account, so a failure there is
 * handled as a pairing error, while for other devices it only means that the renaming failed. The
 * effect replaces the header and the back handling with a question before leaving, unless
 * `shouldGoBack` is set. `isSaving` links the two halves: `finish` sets it around `save`, and the
 * back handler reads it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { Keyboard } from 'react-native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { tellCloudFailure } from '../../../things/changes/stored'
import { DeviceTemplateRegistry } from '../../../things/templates/DeviceTemplateRegistry'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askToQuit, handlePairError, plainQuit, type QuitDialog } from '../run/leave'
import FinishPage, { type Changed } from './FinishPage'
import type { Place } from './place'
import { getFields, isNameUsable, isOnline, loadHome, type Reply, saveDevice, takenCodes } from './saveDevice'
import { useStart } from './useStart'

type Params = Routes['RenameScreen']

/**
 * Only the texts differ from `plainQuit`; the rest is taken over by the spread.
 */
const quitNaming: QuitDialog = { ...plainQuit, title: 'QUIT_RENAME_DEVICE', quit: 'LEAVE_PAGE', stay: 'KEEP_EDITING' }

const { SCAN_QR_CODE_PAIR } = PairErrorCode.getErrorCode()
const signedOutCode = 401

/** Closes the page once the device is saved, unless the user has left it already. */
function leave(navigation: ScreenNavigation, { shouldGoBack, customRoute }: Params): void {
  if (!navigation.isFocused()) return // the user has gone back while it was being saved
  if (shouldGoBack) navigation.goBack()
  else if (customRoute) navigation.navigate(customRoute)
  else closeAll(navigation)
}

/** Whether the cloud has added the scanned device, which is only registered on this page. If not, the user is told why. */
function judgeCode(
  reply: Reply | false,
  fail: (entry: PairErrorEntry, code: number, account?: string) => void,
): boolean {
  // No reply and a reply without a numeric `error` both end up as `HTTP_FAIL_CODE` below. A reply
  // of 401 opens a dialog and leaves the user on this page, while the other errors go through
  // `fail`.
  const error = reply ? reply.error : undefined
  if (error === 0) return true
  if (typeof error !== 'number') fail(SCAN_QR_CODE_PAIR.PAIR_ERROR, PairErrorCode.HTTP_FAIL_CODE)
  else if (takenCodes.includes(error))
    fail(SCAN_QR_CODE_PAIR.DEVICE_BELONGS_TO_OTHERS, error, (reply as Reply).data?.masterAccount)
  else if (error === signedOutCode) DialogUtil.createWarnDialog({ title: I18n.t('LOGIN_OVERTIME_WITH_RETRY') })
  else fail(SCAN_QR_CODE_PAIR.DEVICE_INFO_ABNORMAL, error)
  return false
}

/** The last page after adding a single device: asks for its name and room. */
export default observer(function RenameScreen({ navigation, route }: ScreenProps<'RenameScreen'>) {
  const { params } = route
  const { deviceid, defaultName, pairType, uiid, devicePairInfo, isGsm, shouldGoBack, doNotChangeRoom } = params
  const isCode = pairType === PAIR_TYPE.SCAN_QR_CODE.GSM || pairType === PAIR_TYPE.SCAN_QR_CODE.WIFI
  const start = useStart(deviceid, defaultName, devicePairInfo)
  const isSaving = useRef(false)
  useEffect(() => {
    // Nothing is registered in this case, neither header nor back handler. `FinishPage` gets
    // `navigation` instead, which it isn't given otherwise.
    if (shouldGoBack) return undefined // `FinishPage` asks, if something was changed
    const close = () => {
      loadHome()
      leave(navigation, params)
    }
    const ask = () => {
      Keyboard.dismiss()
      // While a save is running the user leaves without a question. The request isn't cancelled
      // here: `save` continues, and its own focus checks keep it from navigating afterwards.
      if (isSaving.current) return leave(navigation, params)
      // a device with a code isn't in the home before the user says so
      askToQuit(close, isGsm || isCode ? plainQuit : quitNaming)
    }
    const header = { centerText: I18n.t('ADD_DEVICE'), onLeftComponentPress: ask }
    // The swipe back is switched off, because it would leave the page without passing through
    // `ask`.
    navigation.setOptions({ ...QXHeader.QXNavigationHeaderWithoutRightComponent(header), gestureEnabled: false })
    // The returned value is the effect's cleanup, so the handler of an earlier run is released
    // before a new one is registered.
    return PairUtils.newRegisterBackHandlerEvent(navigation, ask)
  }, [navigation, params, shouldGoBack, isGsm, isCode])

  const save = async (name: string, place: Place, changed: Changed): Promise<void> => {
    if (!isOnline() || !isNameUsable(name)) return
    const fields = getFields(deviceid, name, place, start.place)
    // A function rather than a value, so the focus is looked up when it is called and not when the
    // save starts. It gives false once the user has left, and from the start if `doNotChangeRoom`
    // is set.
    const goesAlong = () => !doNotChangeRoom && navigation.isFocused()
    const reply = isCode
      ? await saveDevice('ADD_SCANNED_DEVICE', { ...fields, type: pairType } as typeof fields, changed, goesAlong)
      : await saveDevice('UPDATE_DEVICE_INFO', fields, changed, goesAlong)
    if (reply === undefined) return // the home can't be changed now
    const failed = (entry: PairErrorEntry, code: number, account?: string) => {
      // An error page would cover whatever the user has moved on to, so after leaving there is
      // only a toast.
      if (navigation.isFocused()) handlePairError(navigation, route.key, { entry, code }, { account })
      else toast('PAIR_ERROR_REFUSED')
    }
    // This has to precede the general checks, so that a missing reply to a scanned code is
    // reported as a pairing error. Once `judgeCode` returns true the reply exists and its `error`
    // is 0, so the two checks below matter only for devices that were already added.
    if (isCode && !judgeCode(reply, failed)) return
    if (!reply) return tellCloudFailure(reply) // what was typed stays for the next try
    // The device is in the account under its earlier name, so confirming the dialog loads the home
    // and leaves as after a success.
    if (reply.error !== 0) {
      const confirmCallBack = () => {
        loadHome()
        leave(navigation, params)
      }
      return void DialogUtil.createNormalDialog({ desc: I18n.t('RENAME_FAIL'), confirmCallBack })
    }
    // Called before leaving and only after a successful save, with the same fields that were sent.
    params.callBack?.(fields)
    leave(navigation, params)
  }
  // A ref is enough for the flag, as nothing on the page is drawn from it, and `ask` reads the
  // current value without the effect running again. `finally` also resets it when `save` returns
  // early or throws, since otherwise the back button would stop asking.
  const finish = (...fields: Parameters<typeof save>): Promise<void> => {
    isSaving.current = true
    return save(...fields).finally(() => (isSaving.current = false))
  }
  // Without a `uiid` there is no template, and `staysInHome` is then `undefined`.
  const template = uiid === undefined ? undefined : DeviceTemplateRegistry.getDeviceTemplate(uiid)
  return (
    <FinishPage
      start={start}
      {...(shouldGoBack && { navigation })}
      staysInHome={template?.settingTemplate.notSupportSwitchFamily}
      isAdded={!isCode}
      onFinish={finish}
    />
  )
})
