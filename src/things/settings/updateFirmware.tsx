/*
 * Takes a device from the wish to update to the start of the update. `updateFirmware` first makes
 * sure that no update is running, that the cloud has been asked for newer firmware and that the
 * device can be reached. It then looks for release notes: with a link, they open in a browser page
 * with an update button on top; without one, the question comes at once. Both ways end in
 * `confirmUpdate`, which starts the update only after the user agrees. The state of the firmware
 * is shared through `fireWareEntityStore`.
 */
import { View } from 'react-native'
import { CMSManager } from '../../connectivity/content/CMSManager'
import { WsManager } from '../../connectivity/socket/WsManager'
import { getQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { globalPush, navigationRef } from '../../core/navigation/navigation'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { nativeSleep } from '../../native/timers'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { MainButton } from '../../ui/page/Buttons'
import { QXText } from '../../ui/text/QXText'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import type { FirewareEntity } from '../firmware/FirewareEntity'
import {
  checkHasOtherDeviceUpdate,
  checkZigeBeeSupportSubsOTA,
  fireWareEntityStore,
  isUpdating,
} from '../firmware/fireWareEntityStore'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'

/** After the update to this version, this model can't return to older firmware. */
const irreversibleUpdate = { model: 'TXK-H74-JN', version: '3.3.0' }

/**
 * When this runs out, the update goes on without notes.
 */
const releaseNotesTimeout = 3000
/**
 * When this runs out and the firmware is still unchecked, the update doesn't go on.
 */
const firmwareInfoTimeout = 10_000

/**
 * Only `link` is used here; notes without it count as none.
 */
type Notes = { link?: string } | undefined

/** The release notes of newer firmware, if there are any. Waits for them to load only with `waitingForRequest`. */
export async function getReleaseNotes(entity?: FirewareEntity, waitingForRequest = false): Promise<Notes> {
  // Also covers a device that has no entity yet.
  if (!entity?.hasNewVersion()) return undefined
  const { firewareVersion: fwVersion = '', model: modelName = '' } = entity.upgradeFirewareInfo
  return (await CMSManager.getData({ type: 'OTA', fwVersion, modelName }, { waitingForRequest }))?.fwUpdate
}
/** Waits a short time for the release notes; the update can also start without them. */
async function waitForNotes(entity?: FirewareEntity): Promise<Notes> {
  // Notes that are already loaded are returned here, without the loading indicator.
  const loaded = await getReleaseNotes(entity)
  if (loaded) return loaded
  void LoadingUtil.loading()
  // The race only stops the waiting: a request that loses goes on in the background.
  const notes = await Promise.race([getReleaseNotes(entity, true), nativeSleep(releaseNotesTimeout)])
  LoadingUtil.hiddenLoading()
  return notes || undefined
}

/** Checks in the cloud for newer firmware, unless that was done. Shows a message and returns false if it fails. */
async function loadFirmwareInfo(thing: Thing): Promise<boolean> {
  // A function, because the store has to be read again after the refresh.
  const isChecked = () => Boolean(fireWareEntityStore.getFirmEntity(thing.deviceid)?.isChecked)
  // Without a network this returns true on purpose: `checkClickOTAInvalidity` comes next and names
  // the network as the cause, which fits better than a failed check.
  if (isChecked() || !netWorkStore.network.isNetConnected) return true
  void LoadingUtil.loading()
  await Promise.race([fireWareEntityStore.refreshUpgradeInfo(), nativeSleep(firmwareInfoTimeout)])
  LoadingUtil.hiddenLoading()
  // The store decides, not the winner of the race, so a refresh that ended without checking this
  // device also counts as failed.
  if (!isChecked()) toast('FIRMWARE_UNTOLD')
  return isChecked()
}

/** Whether an update can start now; shows a message if not. */
export function checkClickOTAInvalidity(thing: Thing): boolean {
  const { deviceid, name } = thing
  // Only the first obstacle is told, from the phone's network to the device and its firmware. A
  // device without an entity counts as up to date.
  if (!netWorkStore.network.isNetConnected) toast('NETWORK_DISABLE')
  else if (WsManager.connection === 'lost') toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  else if (!DeviceHelper.isOnline(thing)) toast('COMMAND_OFFLINE', { name })
  else if (!fireWareEntityStore.getFirmEntity(deviceid)?.hasNewVersion()) toast('current_latest_version')
  else return true
  return false
}

/** Advice for updates from very old firmware. */
function Steps() {
  const styles = updateStyles.use()
  return (
    <View style={styles.steps}>
      {(['FILEWARE_UPGRADE_TIPS_VALUE1', 'FILEWARE_UPGRADE_TIPS_VALUE2'] as const).map((key) => (
        <View key={key} style={styles.step}>
          <View style={styles.dot} />
          <QXText role="body" style={styles.text}>
            {I18n.t(key)}
          </QXText>
        </View>
      ))}
    </View>
  )
}

const showMessage = (key: TextKey) => void DialogUtil.createNormalDialog({ desc: I18n.t(key) })

/** Asks the user and starts the update; then calls `onStarted`. */
function confirmUpdate(thing: Thing, onStarted?: () => void): void {
  const { deviceid } = thing
  const entity = fireWareEntityStore.getFirmEntity(deviceid)
  const { settingTemplate } = thing.template
  // The dialog may stay open for a while, so the device is looked up again when the user agrees.
  // `onStarted` follows at once and doesn't wait for the update to end.
  const start = () => {
    void fireWareEntityStore.startOta(toCurrent(thing))
    onStarted?.()
  }
  // Without an entity both values are undefined, and the ordinary warning is used.
  const { model, firewareVersion } = entity?.upgradeFirewareInfo ?? {}
  // Only the first dot is removed, and parsing stops at the next one: "1.0.0" becomes "10.0", then
  // 10. An unknown version gives NaN.
  const number = Number.parseInt((entity?.firewareVersion ?? '').replace('.', ''), 10) // 1.0.0 is 10
  if (settingTemplate.supportUpgradeUnderV1_0_0?.(number)) {
    DialogUtil.createNormalDialog({
      title: I18n.t('FILEWARE_UPGRADE_TIPS'),
      customBody: <Steps />,
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('FILEWARE_UPGRADE_BUTTON'),
      confirmCallBack: start,
    })
    // Ends here, so the checks and the warning below don't apply to these old versions.
    return
  }
  // This check and the next let the update go on when they return true; otherwise a message takes
  // the place of the question.
  if (!checkZigeBeeSupportSubsOTA(thing)) return showMessage('CURRENT_VERSION_NOT_SUPPORT_SUB_DEVICE_UPGRADE')
  if (!checkHasOtherDeviceUpdate(deviceid)) return showMessage('ORTHER_SUB_DEVICE_UPGRADING')
  // Model and version must both match, since the stronger warning is only true for that one
  // update.
  const isIrreversible = model === irreversibleUpdate.model && firewareVersion === irreversibleUpdate.version
  const scheme = getQXColorScheme()
  DialogUtil.createWarnDialog({
    title: I18n.t('DEVICE_UPGRADE'),
    desc: I18n.t(isIrreversible ? 'UPGRADE_DEVICE_NEW_ALERT' : 'ota_upgrade_alert_info'),
    descStyle: settingTemplate.OTADailogDescStyle?.(scheme),
    otherContent: settingTemplate.OTADailogContent?.(scheme),
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('FILEWARE_UPGRADE_BUTTON'),
    confirmCallBack: start,
  })
}

function UpdateButton({ thing }: { thing: Thing }) {
  const styles = updateStyles.use()
  // Leaves the release notes once the update has started; if the user cancels, the page stays
  // open.
  const close = () => navigationRef.canGoBack() && navigationRef.goBack()
  return (
    <View style={styles.button}>
      <MainButton name={I18n.t('DEVICE_OTA_IMMEDIATELY')} onPress={() => confirmUpdate(thing, close)} />
    </View>
  )
}

/** Shows the release notes if there are any, then asks the user and starts the update. */
export async function updateFirmware(thing: Thing): Promise<void> {
  const entity = fireWareEntityStore.getFirmEntity(thing.deviceid)
  // Comes before the cloud is asked, so a running update is reported without any waiting.
  if (isUpdating(entity)) return toast('deviceupdate')
  // The order matters: the second check needs the version that the first one loads. If the first
  // fails it has shown its own message, and `||` keeps the second from adding another.
  if (!(await loadFirmwareInfo(thing)) || !checkClickOTAInvalidity(thing)) return
  const uri = (await waitForNotes(entity))?.link
  if (!uri) return confirmUpdate(thing)
  globalPush('SystemBrowserScreen', {
    webUrl: { uri },
    title: I18n.t('DEVICE_UPGRADE'),
    absoluteComponents: <UpdateButton thing={thing} />,
  })
}

/**
 * `button` floats over the web page, so it has an absolute position and a `zIndex`. `start` and
 * `end` follow the reading direction, which `left` and `right` wouldn't do by themselves.
 */
const updateStyles = createStyles((colors) => ({
  steps: { gap: VerticalSize(16) },
  step: { flexDirection: 'row', gap: HorizontalSize(20) },
  dot: {
    width: HorizontalSize(12),
    height: HorizontalSize(12),
    marginTop: VerticalSize(16),
    borderRadius: radius.round,
    backgroundColor: colors.descColor,
  },
  text: { flex: 1, color: colors.descColor },
  button: {
    position: 'absolute',
    bottom: VerticalSize(60),
    start: HorizontalSize(28),
    end: HorizontalSize(28),
    zIndex: 1,
  },
}))
