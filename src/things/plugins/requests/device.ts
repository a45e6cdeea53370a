/*
 * Answers a plug-in's requests about devices and groups: describing them, sending them commands,
 * and keeping timers. It also brings the app's copy in line after the plug-in has renamed, tagged
 * or deleted something in the cloud. Ids are first looked up through the finders of `reach`, so a
 * thing outside the plug-in's reach counts as not found. Renaming and tagging change the model
 * first and then return a function that sends a notice back to the plug-in.
 */
import { toJS } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../../model/DeviceHelper'
import { forgetThing } from '../../model/forgetThing'
import { homepage } from '../../model/homepage'
import { thingEvents } from '../../model/thingEvents'
import type { Params } from '../../templates/template'
import type { DynamicTimerData } from '../DynamicTimerData'
import { DynamicNavigateManager, type PluginMessageName } from '../pluginBridge'
import { checkChange, type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findGroup, findHub, findThing, findReadable, namesOtherDevice, writesBonds } from '../reach'
import { detailDetailScreenShowLogo } from '../showsBrandLogo'

const notify = (name: PluginMessageName, payload: object): void =>
  DynamicNavigateManager.getInstance().dispatchToBundle(name, payload)

/**
 * The words must match property names exactly and be parted by single spaces. `groupId` is left
 * out, as `handleDeviceInfo` sets it by its own rule.
 */
const copiedFields =
  'deviceid index name group groupThing itemType devGroups apikey family isSupportedOnMP devicekey mac brandLogo showBrand brandName isSupportGroup deviceUrl productModel online mdns params userSetting fwVersion firewareName uiid subDevices denyFeatures parentid'.split(
    ' ',
  )
/**
 * `toJS` turns observable values into plain ones. The cast to `never` silences the type check, so
 * a misspelt name gives undefined and no compile error.
 */
const copyFields = (thing: object, names: readonly string[]): Params =>
  Object.fromEntries(names.map((name) => [name, toJS(thing[name as never])]))

/** Answers with all that the app knows of a device or a group. */
function handleDeviceInfo({ deviceid }: Params): Outcome {
  // Reading reaches further than changing: `findReadable` also finds the hub, which `findThing`
  // does not look for.
  const thing = findReadable(deviceid)
  if (!thing) return refuse('THING_NOT_FOUND')
  const { groupThing, groupId, extra, devConfig, sharedBy, shareToUsers, gsminfoDate, template } = thing
  // Parts that are missing get a fixed empty form. A single device has `groupId` as an empty text
  // and `deviceList` as `[]`; without sharing, `sharedBy` and `shareToUsers` are null, not
  // undefined.
  return {
    data: {
      ...copyFields(thing, copiedFields),
      groupId: groupThing ? groupId : '',
      deviceList: (groupThing && (thing as Params)['getSimpleDeviceList']?.()) || [],
      showLogo: detailDetailScreenShowLogo(thing),
      deviceFeature: { scenes: toJS(thing.deviceFeature?.getDeviceSceneList()) },
      extra: extra.getServerData?.() ?? {},
      devConfig: devConfig?.getServerData?.() ?? {},
      sharedBy: sharedBy?.getServerData?.() ?? null,
      shareToUsers: shareToUsers?.map((user) => user.getServerData?.() ?? null) ?? null,
      gsminfoDate: gsminfoDate?.getServerData?.() ?? null,
      tags: toJS(thing.rawTags),
      isShared: !thing.belongToCurrentUser(),
      isHomeShared: thing.belongToHomeShared(),
      template: { device: { size: template.device.size } },
    },
  }
}

async function handleDeviceControl(params: Params): Promise<Outcome> {
  // Without `data` there is no sub-device, and the hub is then not looked up below.
  const { subDevId } = params['data'] ?? {}
  // a command may name a sub-device; its hub just hands that one on
  const thing = findThing(params['deviceid']) ?? (subDevId ? findHub(params['deviceid']) : undefined)
  // The id sits under `deviceid` so that an unknown one is refused too, while an empty text
  // passes. A hub found above is thus only a way through: the command must still name a sub-device
  // that the plug-in may change.
  if (!thing || namesOtherDevice({ deviceid: subDevId ?? '' })) return refuse('THING_NOT_FOUND')
  // The search goes to any depth, so a `parentid` inside a nested list is found as well.
  if (writesBonds(params['data'])) return refuse('INVALID_PARAMETERS', 'who belongs to a hub, the hub says')
  // Ends before the command is sent. The user sees the same text as a toast that the plug-in gets
  // as `msg`.
  if (DeviceHelper._isMainZigbeeInOTA(thing)) {
    const msg = I18n.t('UPGRADING_NO_RELEVANT')
    ToastUtil.showToast(msg)
    return { error: -1, msg, data: { error: -1, msg, status: 'operate failed' } }
  }
  const { data, api, functionAble, customWsHandler, options } = params
  // Only null or undefined become true for `functionAble`; an explicit false is kept. A
  // `customWsHandler` that is not a function is replaced by null.
  const result = await OperatorUtils.handle(
    thing,
    data,
    api,
    functionAble ?? true,
    typeof customWsHandler === 'function' ? customWsHandler : null,
    options ?? {},
  )
  // Only an error of exactly 0 is success. With no result at all both error fields become -1; an
  // error of 5 is passed on as 5 in both.
  if (result?.error === 0) return { data: result }
  return {
    error: result?.error ?? -1,
    data: { error: result?.error || -1, msg: result?.msg, status: 'operate failed' },
  }
}

/** Renames the device in the app, after the plug-in has done so in the cloud. */
const onDeviceInfoChange = ({ deviceid, data }: Params): Outcome =>
  checkChange(deviceid, data, findDevice, (thing) => {
    // Refuses before anything is changed, as data without a name would set the name to undefined.
    if (!('name' in data)) return refuse('INVALID_PARAMETERS')
    thing.setThingName(data.name)
    // Sent after the name is set, so that listeners who read the thing find the new one.
    thingEvents.thingUpdated.emit(thing)
    // The notice goes back under the name of the request that caused it, with just the name and
    // not the rest of `data`.
    return { afterwards: () => notify('QXSDK_DEVICE_INFO_CHANGE_NOTIFY', { name: data.name }) }
  })

/** Takes over the device's tags, after the plug-in has changed them in the cloud. */
const onDeviceTagsChange = ({ deviceid, data }: Params): Outcome =>
  checkChange(deviceid, data, findDevice, (thing) => {
    // Hands over `data` as a whole, and the notice carries the same. Unlike a rename, this emits
    // no `thingUpdated`.
    thing.tags.setDynamicTags(data)
    return { afterwards: () => notify('QXSDK_DEVICE_TAGS_CHANGE_NOTIFY', data) }
  })

/** Removes a device from the app, after the plug-in has deleted it in the cloud. */
async function handleDeviceDeleteInfo({ deviceid, isGroup }: Params): Promise<Outcome> {
  if (!deviceid) return refuse('DEVICE_ID_MISSING')
  // `isGroup` decides which kind of id is looked up; there is no second try with the other kind.
  const thing = isGroup ? findGroup(deviceid) : findDevice(deviceid)
  if (!thing) return refuse('THING_NOT_FOUND')
  // The thing leaves the app before the home is loaded, and the plug-in gets its answer only after
  // that load.
  forgetThing(thing)
  await homepage()
  return {}
}

/** The timers of a device; undefined if its hub has them. */
function getTimers(deviceid: string): DynamicTimerData | undefined {
  const thing = findDevice(deviceid)
  // Keeps two cases apart: a device out of reach throws, while one that is found but has no timers
  // gives undefined.
  if (!thing) throw new Error('no such device')
  return thing.dynamicTimerData as DynamicTimerData | undefined
}

function onUpdateDeviceTimers({ deviceid, data }: Params): Outcome {
  const timers = getTimers(deviceid)
  if (!timers) return refuse('INVALID_PARAMETERS', 'the device has no such timers')
  // Missing data is passed as an empty record, so `setTimers` does not get undefined.
  timers.setTimers(data ?? {})
  return {}
}

export const deviceRequests: PluginRequests = {
  QXSDK_CONTROL_DEVICE: handleDeviceControl,
  QXSDK_GET_DEVICE_INFO: handleDeviceInfo,
  QXSDK_DEVICE_INFO_CHANGE_NOTIFY: onDeviceInfoChange,
  QXSDK_DEVICE_TAGS_CHANGE_NOTIFY: onDeviceTagsChange,
  QXSDK_DEVICE_DELETE_INFO: handleDeviceDeleteInfo,
  // For a device without timers this answers with undefined as `data`, where an update is refused.
  QXSDK_GET_DEVICE_TIMERS: ({ deviceid }) => ({ data: getTimers(deviceid)?.getData() }),
  QXSDK_UPDATE_DEVICE_TIMERS: onUpdateDeviceTimers,
}
