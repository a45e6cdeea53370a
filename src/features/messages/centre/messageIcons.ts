/*
 * Finds the picture for a message by way of an icon name: the one the message carries, or else the
 * one that belongs to its messageType. Only the name deviceIcon leads on to the store of devices,
 * whose own picture is used if the device is found there.
 */
import { lookUp } from '../../../core/util/outside'
import { getThingIcon, sign } from '../../../things/scenes/sceneIcons'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Bell, ChevronRight, Headset, Info, PlugZap, ShieldCheck, Tag, Users, WandSparkles } from '../../../ui/icons'
import type { Picture } from '../../../ui/touch/QXImage'
import { type IconType, IconTypes, type Message, type MessageType, MessageTypes } from './message'

/**
 * The Record type makes the compiler demand a picture for a name that is added to IconTypes.
 */
const icons: Record<IconType, Picture> = {
  deviceIcon: sign(PlugZap, 'green'),
  defaultDeviceIcon: sign(PlugZap, 'green'),
  sceneIcon: sign(WandSparkles, 'violet'),
  sceneNotifyIcon: sign(WandSparkles, 'violet'),
  systemIcon: sign(Info, 'blue'),
  systemNotifyIcon: sign(Bell, 'blue'),
  shareNotifyIcon: sign(Users, 'indigo'),
  customerNotifyIcon: sign(Headset, 'coral'),
  serviceNotifyIcon: sign(ShieldCheck, 'grey'),
  salesNotifyIcon: sign(Tag, 'amber'),
  rightArrowIcon: ChevronRight,
}
/** The icons of messages that don't name one. */
const defaultIcons: Record<MessageType, IconType> = {
  [MessageTypes.SYSTEM_MSG_SHARE]: IconTypes.SHARE_NOTIFY,
  [MessageTypes.SYSTEM_MSG_SERVICE]: IconTypes.SERVICE_NOTIFY,
  [MessageTypes.SYSTEM_MSG_CUSTOMER_SERVICE]: IconTypes.CUSTOMER_NOTIFY,
  [MessageTypes.SYSTEM_MSG_MARKETING]: IconTypes.SALES_NOTIFY,
  [MessageTypes.DEVICE_MSG_ADDED_DEVICE]: IconTypes.DEVICE,
  [MessageTypes.DEVICE_MSG_OPT]: IconTypes.DEVICE,
  [MessageTypes.DEVICE_MSG_ALARM]: IconTypes.DEVICE,
  [MessageTypes.DEVICE_MSG_OFFLINE]: IconTypes.DEVICE,
  [MessageTypes.DEVICE_MSG_DEM_ALARM]: IconTypes.DEVICE,
  [MessageTypes.SCENE_MSG_EXECUTE]: IconTypes.SCENE,
}

/**
 * Without a type this gives the right arrow; a name that the table lacks gives the system icon.
 */
export const getIconSource = (type: IconType = IconTypes.RIGHT_ARROW): Picture =>
  lookUp(icons, type) ?? icons.systemIcon

/** The icon beside a message. For a device of the current home it is the device's picture. */
export function getMessageIcon({ icon, messageType, deviceid }: Message): Picture {
  const type = icon ?? defaultIcons[messageType]
  // An "opt" message with a deviceid and no icon gets deviceIcon and so looks for its device. If
  // the store doesn't find it, the green plug stays. An explicit defaultDeviceIcon skips the
  // search.
  const thing = type === IconTypes.DEVICE && deviceid ? ThingsStore.findDeviceEntityById(deviceid) : undefined
  return thing ? getThingIcon(thing) : getIconSource(type)
}
