import { Mearikit } from '../../connectivity/cameras/Mearikit'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { nameFailure } from '../../connectivity/http/failure'
import { MatterDeviceType } from '../../connectivity/matter/matterIds'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { WsNotifyRequest } from '../../connectivity/socket/requests'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { getQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../core/module'
import { closeAll } from '../../core/navigation/navigation'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { writeList } from '../../core/util/words'
import { toast } from '../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import { findBehind, findEmptied, withBehind } from '../model/findBehind'
import { deleteOnce, forgetThing, prepareDeletion } from '../model/forgetThing'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { toCurrent } from '../model/useCurrentThing'
import { requireWholeHome, wholeHome } from '../model/wholeHome'
import { deleteWithScenes, describeHangingScenes, findHangingScenes } from '../scenes/hangingScenes'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import { askToDelete } from '../../ui/dialogs/askToDelete'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { isBridgeChild, isMeariCamera } from './kinds'

const noticeTimeout = 3000

/** Tells a device over Bluetooth to forget its owner. The deletion goes on even if the device doesn't answer. */
async function resetOverBluetooth(thing: Thing): Promise<void> {
  if (!DeviceFunctionCreator.isSupportBleDeleteDevice(thing) || !thing.bleControl) return
  const { error } = await RequestQueueOperator.handleBleCtlOperator({
    deviceEntity: thing,
    params: { commod: 'deleteNotify', timeout: noticeTimeout },
    customRequest: WsNotifyRequest,
    customHandler: () => undefined,
  })
  if (error) LogUtil.warn('deleteThing ', thing.deviceid, ' not told ', error)
}

/**
 * Deletes a partner's camera from the partner's cloud, and stores that this is done: if our own cloud then refuses, the next
 * try skips this step. Returns a function that removes the stored note once our cloud has deleted the camera, too.
 */
export async function deleteAtPartner(thing: Thing): Promise<() => unknown> {
  if (!isMeariCamera(thing)) return () => undefined
  const { sn } = thing.protocol as unknown as { sn: string }
  const key = `LEFT_PARTNER_${sn}`
  if (!(await DataStorageUtils.get(key))) {
    await Mearikit.deleteMeariDevice(sn)
    await DataStorageUtils.save(key, true)
  }
  return () => DataStorageUtils.delete(key)
}

/** Deletes a device or group in all places, or gives a borrowed one back; false if the cloud has refused. */
async function requestDeletion(thing: Thing): Promise<boolean> {
  const pressedAt = Date.now()
  if (!thing.groupThing) await Promise.all([prepareDeletion(thing), resetOverBluetooth(thing)])
  const send = async () => {
    if (thing.groupThing) return deleteOnce(thing, () => ThingHttp.deleteGroup(thing))
    const finish = await deleteAtPartner(thing)
    const reply = await deleteOnce(thing, () => ThingHttp.deleteDeviceEntity(thing.deviceid))
    if (reply.error === 0) void finish()
    return reply
  }
  return (await deleteWithScenes(withBehind(thing), send, pressedAt)).error === 0
}

function toastFailure(error: unknown): void {
  LogUtil.warn('deleteThing ', nameFailure(error))
  const isOffline = (error as { error?: number })?.error === ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK
  if (isOffline) toast('CURRENT_NETWORK_NOT_USABLE')
  else HttpErrorCodes.interceptorWithV2(error as never, { defaultHandler: () => toast('DELETE_FAILED') })
}

/** Deletes a device, shows the result, and removes the device from the app. */
async function deleteThing(thing: Thing, navigation: ScreenNavigation): Promise<void> {
  const { userId } = currentUserStore
  const deleting = requestDeletion(toCurrent(thing)).catch(toastFailure)
  const isAwaited = await LoadingUtil.during(deleting)
  const isDeleted = await deleting
  if (userId !== currentUserStore.userId) return
  reloadHome() // also without an answer, because it may have been deleted
  if (isDeleted === undefined) return
  if (!isDeleted) return toast('DELETE_FAILED')
  if (isAwaited) closeAll(navigation)
  forgetThing(toCurrent(thing))
  toast('DELETE_SUCCESS')
}

/** Whether the user can delete the device. Devices that are deleted together with another one have no button. */
export function mayDelete(thing: Thing): boolean {
  if (DeviceFunctionCreator.isUnSupportDelete(thing) || thing.belongToHomeShared() || isBridgeChild(thing)) return false
  return DeviceHelper._getParentDevice(thing)?.template.settingTemplate.isSupportDelete !== false
}

function getDialogTitle({ groupThing, protocol, template, sharedBy }: Thing, name: string): string {
  const say = (key: TextKey) => I18n.t(key, { name })
  if (groupThing) return say('DELETE_GROUP_TIPS')
  if (Number(protocol.matterType) === MatterDeviceType.aggregator) return say('DELETE_AGGREGATOR_TIP')
  const { deleteDeviceTitle } = template.settingTemplate
  return deleteDeviceTitle?.() ?? say(sharedBy ? 'ARE_YOU_SURE_DELETE_THIS_DEVICE' : 'DELETE_DEVICE_TIPS')
}
function getDialogText(thing: Thing): TextKey {
  if (thing.groupThing) return 'DELETE_GROUP_NOTE'
  if (thing.sharedBy) return 'DELETE_SHARED_NOTE'
  return findBehind(thing).length ? 'DELETE_HUB_NOTE' : 'DELETE_DEVICE_NOTE'
}

/** The panels that stay in the home, but lose a heater or a thermometer of their thermostats. */
function findThermostats(leaving: readonly Thing[]): Thing[] {
  const ids = new Set(leaving.map(({ deviceid }) => deviceid))
  return ThingsStore.getDevices().filter(
    ({ deviceid, protocol: { heaters = [], thermometers = [] } }) =>
      !ids.has(deviceid) && [...heaters, ...thermometers].some((id) => ids.has(id)),
  )
}

const nameAll = (things: readonly Thing[]): string => writeList(things.map(({ name }) => name))

/**
 * Asks the user, then deletes the device. The question names what goes with it as far as this phone knows, so that it doesn't
 * wait for the cloud. `modes`: the security modes that lose a sensor.
 */
function ask(thing: Thing, navigation: ScreenNavigation, modes: readonly string[] = []): void {
  const leaving = withBehind(thing)
  const groups = wholeHome() ? findEmptied(leaving) : [] // other members may not have loaded yet
  const losses = describeHangingScenes(findHangingScenes([...leaving, ...groups]), !thing.sharedBy)
  if (groups.length) losses.push(I18n.t('DELETE_GROUPS_TOO', { groups: nameAll(groups) }))
  const thermostats = thing.sharedBy ? [] : findThermostats(leaving) // a borrowed device is only given back
  if (thermostats.length) losses.push(I18n.t('DELETE_THERMOSTAT_NOTE', { name: nameAll(thermostats) }))
  if (modes.length) losses.push(I18n.t('DELETE_SENSOR_NOTE', { modes: writeList(modes) }))
  const remove = () => void deleteThing(thing, navigation)
  const { customDeleteDialog } = thing.template.settingTemplate
  // a borrowed device stays as it is, signed in to its owner's account
  if (customDeleteDialog && !thing.sharedBy) return customDeleteDialog(getQXColorScheme(), remove, losses)
  const desc = [I18n.t(getDialogText(thing)), ...losses].join('\n\n')
  void askToDelete({ title: getDialogTitle(thing, thing.name), desc }).then((isSure) => isSure && remove())
}

/** Asks the user, then deletes the device. For a hub and for the sensors of an alarm, returns a promise until the question opens. */
export function askToDeleteThing(thing: Thing, navigation: ScreenNavigation): void | Promise<void> {
  // type 88 with a parent: a remote of an infrared blaster, which only the owner can delete
  if (thing.uiid === 88 && thing.params['parentid'] && thing.sharedBy) return toast('NO_PERMISSION')
  const hub = thing.sharedBy ? undefined : DeviceHelper._getParentDevice(thing)
  const nameModesWith = hub?.template.settingTemplate.nameModesWith
  if (nameModesWith)
    return attempt('security modes', () => nameModesWith(hub, thing)).then((modes) => ask(thing, navigation, modes))
  if (!thing.subDevices.length || wholeHome()) return ask(thing, navigation)
  return requireWholeHome().then((home) => home && ask(toCurrent(thing), navigation)) // all behind the hub goes with it
}
