import { observable } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { getTypePicture } from '../templates/typePicture'
import { getDeviceIcon, UnknownPicture } from '../templates/pictures'
import type { Params, Picture } from '../templates/template'
import { countChannels, nameChannel } from './countChannels'
import { knownDevices } from './knownDevices'
import type { Thing } from './Thing'

type CameraInfo = Params & { type: string; sn: string }
/** The partner cameras whose settings were read last. */
const cameras = observable({ meari: undefined as CameraInfo | undefined, ezviz: undefined as Params | undefined })

/** What the helper asks of other parts of the app. `src/start` fills it in. */
export const helperWorld = {
  /** Whether the device is taking a new firmware just now. */
  isUpdating: (_deviceid: string): boolean => false,
  getMeariSettings: async (_sn: string): Promise<Params> => ({}),
}

/** Whether the device is connected by Zigbee. */
export const isZigbee = ({ template, dynamicDeviceJSON }: Thing): boolean =>
  template.device.wave.includes('zigbee') || Boolean(dynamicDeviceJSON?.communicatePriority?.includes('zigbee'))

/** Whether this phone reaches the device without the cloud. */
export const isNear = ({ mdns, matter, bleControl }: Thing): boolean => mdns || matter || bleControl
/** Whether the device is connected in any way: to the cloud, or to this phone. */
export const isLinked = (thing: Thing): boolean => thing.online || isNear(thing)

/** Whether a device can be shared: a hub's Zigbee device only if the hub supports it. */
const canBeShared = (thing: Thing, findGateway: (id: string) => Thing | undefined): boolean => {
  if (!isZigbee(thing) || !thing.parentid) return true
  const gateway = findGateway(thing.parentid)
  return Boolean(gateway && DeviceFunctionCreator.isSupportSubDeviceShare(gateway))
}

/** Small things that nearly every screen asks of a device. */
export const DeviceHelper = {
  /** The Meari camera whose settings were read last. */
  get meariCameraInfo(): CameraInfo | undefined {
    return cameras.meari
  },
  set meariCameraInfo(info) {
    cameras.meari = info
  },
  get ezvizCameraInfo(): Params | undefined {
    return cameras.ezviz
  },
  set ezvizCameraInfo(info) {
    cameras.ezviz = info
  },

  /** The user's name for a channel, or else its default name. */
  getDeviceChannelName(thing: Thing, outlet = 0): string {
    if (thing.isLocalThing) return thing.getChannelNameByOutlet(outlet)
    const names = thing.tags?.channelName
    if (names) {
      const { getSwitchName } = thing.template.listItemTemplate
      const name = getSwitchName ? getSwitchName(outlet) : names[outlet]?.name
      if (name) return name
    }
    return nameChannel(thing.template, outlet)
  },
  getDeviceChannelNumber: (thing: Thing): number => countChannels(thing.template, thing.unwatchedParams),
  /** The numbers of the device's channels, from 0. */
  getOutlets: (thing: Thing): number[] =>
    Array.from({ length: DeviceHelper.getDeviceChannelNumber(thing) }, (_, outlet) => outlet),

  /** Sends a device the value of a key that its state lacks. */
  addThingState(thing: Thing, key: string, value: unknown): void {
    if (key in thing.params) return
    const params = { [key]: typeof value === 'function' ? value() : value }
    void OperatorUtils.handle(thing, params).then(({ error }) => LogUtil.info('DeviceHelper ', key, ' ', error))
  },

  /** The params of a camera for its page; undefined for kinds other than "meari_device". */
  async getCameraInfo(kind: string, info: Params): Promise<CameraInfo | undefined> {
    return kind === 'meari_device' ? { type: kind, sn: info['sn'], ...info } : undefined
  },
  /** `getCameraInfo` with the camera's settings. It is also kept in `meariCameraInfo`. */
  async getCameraSettingInfo(kind: string, info: Params): Promise<CameraInfo | undefined> {
    if (kind !== 'meari_device') return undefined
    const settings = await helperWorld.getMeariSettings(info['sn'])
    return (DeviceHelper.meariCameraInfo = { type: kind, sn: info['sn'], ...info, ...settings })
  },

  /** The params with which a device's page opens. They are new each time, as an open page of the same type keeps its own. */
  getDetailParams: (thing: Thing, cameraInfo: CameraInfo | Params | null = null) => ({
    ...thing.template.detailTemplate.screenProps,
    thing,
    routKey: null,
    cameraInfo,
  }),
  /** Opens the device's page, or the one for unknown types. */
  async _intentDetailScreen(
    navigation: ScreenNavigation,
    thing: Thing,
    cameraInfo: Params | null = null,
  ): Promise<void> {
    const { getTransitionPage, name } = thing.template.detailTemplate
    const route = getTransitionPage?.(thing) ?? name
    const params = DeviceHelper.getDetailParams(thing, cameraInfo)
    navigation.push(hasRoute(route) ? route : 'Uiid_Unsupport_DetailScreen', params)
  },

  /** Whether the device never counts as offline, as it has no connection: a remote, or one that only receives. */
  isAlwaysReached(thing: Thing): boolean {
    if (thing.isLocalThing) return true
    try {
      const { device, listItemTemplate } = thing.template
      if (listItemTemplate.foreverLight) return true
      return (
        Boolean(device.foreverHighlight) && (device.bleControlSupport || DeviceFunctionCreator.isSupportRemote(thing))
      )
    } catch {
      return false // some types don't have these parts
    }
  },
  /** Whether a command may reach the device; a sub-device also needs its hub. See `getStateAge` for whether its state is current. */
  isOnline(thing: Thing): boolean {
    if (DeviceHelper.isAlwaysReached(thing)) return true
    if (thing.template.isHue && !thing.groupThing) return Boolean(thing.protocol.reachable)
    if (!isLinked(thing)) return false
    const hub = thing.online && DeviceHelper._getParentDevice(thing)
    return !hub || isLinked(hub)
  },

  /** Whether a device can be shared, which depends on its hub; that is looked up in `things`. */
  isSupportSubDeviceShareByAllThingList: (thing: Thing, things: readonly Thing[]): boolean =>
    canBeShared(thing, (id) => things.find(({ deviceid }) => deviceid === id)),
  /** Whether a device of the current home can be shared. */
  isGateWaySupportSubDeviceShare: (thing: Thing): boolean => canBeShared(thing, knownDevices.find),

  /** The hub of a sub-device. */
  _getParentDevice: ({ parentid }: Thing): Thing | undefined => (parentid ? knownDevices.find(parentid) : undefined),
  _isSubZigbeeDevice: (thing: Thing): boolean => isZigbee(thing) && Boolean(thing.parentid),
  /** Whether the device itself is updating its firmware. */
  _zigbeeDeviceInOTA: ({ deviceid }: Thing): boolean => helperWorld.isUpdating(deviceid),
  /** Whether the device's hub, or the device if it is one itself, is updating its firmware: commands would be lost. */
  _isMainZigbeeInOTA(thing: Thing): boolean {
    const ownHub = thing.template.device.isZigbee ? thing.deviceid : undefined
    const hub = DeviceHelper._isSubZigbeeDevice(thing) ? thing.parentid : ownHub
    return hub !== undefined && helperWorld.isUpdating(hub)
  },

  /** Opens the page on which the user chooses what a relay switches. */
  _intentWorkModeSettingScreen(navigation: ScreenNavigation, thing: Thing): void {
    navigation.push('M8UnSelectWorkModeScreen', { thing })
  },
  /** The pages that a wall panel shows: only the list of devices, until others are filled. */
  addMiravoScenePannel: (thing: Thing): string[] => thing.protocol.getReported('showablePannels') ?? ['thingList'],
  /** The pages that a wall panel shows, with a new one added; undefined if the panel shows it already. */
  getShowablePannelsParams(thing: Thing, page: string): string[] | undefined {
    const shown = DeviceHelper.addMiravoScenePannel(thing)
    return shown.includes(page) ? undefined : [...shown, page]
  },
  /** Whether a channel of this type that is listed as a device may be shown as another kind, such as a lamp. */
  isSupportShowAs: (uiid: number): boolean => DeviceTemplateRegistry.getDeviceTemplate(uiid).device.size > 1,

  /** The picture of a device type or, with `deviceid`, the one that the user has chosen for that device. */
  getDeviceIconByUiid(uiid: number | string, deviceid = ''): Picture {
    const icon = getTypePicture(Number(uiid), UnknownPicture)
    const thing = deviceid ? knownDevices.find(deviceid) : undefined
    if (!thing) return icon
    const type = thing.channelSplitItem?.key ? thing.deviceIconType : thing.tags.deviceIconType
    return getDeviceIcon(type || 'default', icon)
  },
}
