import { findAsked } from '../../../connectivity/operator/presses'
import { hasRoute } from '../../../core/registry'
import type { TextKey } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import type { DetailProps } from '../../../things/detail/detailScreen'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { isSharable } from '../../../things/sharing/isSharable'
import { openSharing } from '../../../things/sharing/openSharing'
import { checkUIIDTemplate, DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import {
  Activity,
  Flashlight,
  FlipVertical,
  History,
  RotateCw,
  Share2,
  Siren,
  Volume2,
  VolumeX,
} from '../../../ui/icons'
import type { Drawing } from '../../../ui/touch/QXImage'
import { sendWsRequest, setCameraSound } from './commands'

/** The lamp as the user has last set it on this page; before that, as the camera has reported it. */
export interface OwnLamp {
  isOn: boolean
  set(isOn: boolean): void
}
/** What a tool needs to know about the page. */
export interface ToolContext extends Pick<DetailProps, 'thing' | 'navigation'> {
  lamp?: OwnLamp
}
/** A tile below the live picture. */
interface Tool {
  name: TextKey
  icon: Drawing
  /** For icons that show the state. */
  getIcon?(context: ToolContext): Drawing
  isShown(thing: Thing): boolean
  /** For tools that are on or off. A second press turns them back, even before the camera has answered the first. */
  isOn?(context: ToolContext): boolean
  /** Works without a picture, too. */
  worksWithoutPicture?(thing: Thing): boolean
  press(context: ToolContext): unknown
}

/** Whether the camera reports a param as on. Some cameras send numbers as text. */
export const isReportedOn = ({ protocol }: Thing, key: string, defaultValue = 0): boolean => {
  const value: unknown = protocol.getReported(key)
  return typeof value === 'boolean' ? value : toNumber(value, defaultValue) !== 0
}
/** The opposite of the last press, whether the camera has answered it or not. */
const getOpposite = (thing: Thing, key: string, isOn: boolean): boolean => !(findAsked(thing, key) ?? isOn)
/** Turns a param on if it is off, and the other way round. */
export const toggleParam = (thing: Thing, key: string): Promise<boolean> =>
  sendWsRequest(thing, { [key]: Number(getOpposite(thing, key, isReportedOn(thing, key))) })
/** A tool that turns a param on and off. */
const togglesParam = (key: string) => ({
  isOn: ({ thing }: ToolContext) => isReportedOn(thing, key),
  press: ({ thing }: ToolContext) => toggleParam(thing, key),
})
/** The camera's sound counts as on until it reports otherwise. */
const isSoundOn = ({ thing }: ToolContext): boolean => isReportedOn(thing, 'speakOn', 1)
const isLampOn = ({ thing, lamp }: ToolContext): boolean => (lamp ? lamp.isOn : isReportedOn(thing, 'torch'))

const motionPage = 'PhoneCameraMotionSettingScreen'
const recordsPage = 'PhoneCameraRecordListScreen'

/** The tools below the live picture, in their order on the page. */
export const liveTools: readonly Tool[] = [
  {
    name: 'FLASH_LIGHT',
    icon: Flashlight,
    isShown: DeviceFunctionCreator.isSupportPhoneCameraFlashlight,
    isOn: isLampOn,
    async press(context) {
      const next = getOpposite(context.thing, 'torch', isLampOn(context))
      if (await sendWsRequest(context.thing, { torch: Number(next) })) context.lamp?.set(next)
    },
  },
  {
    name: 'SIREN',
    icon: Siren,
    isShown: DeviceFunctionCreator.isSupportPhoneCameraSiren,
    press: ({ thing }) => sendWsRequest(thing, { alarm: 1 }),
  },
  {
    name: 'MEARI_MOTION_CHECK',
    icon: Activity,
    isShown: (thing) => DeviceFunctionCreator.isSupportPhoneCameraMotion(thing) && hasRoute(motionPage),
    worksWithoutPicture: DeviceHelper.isOnline,
    press: ({ thing, navigation }) => navigation.navigate(motionPage, { thing }),
  },
  {
    name: 'VIDEO_HISTORY',
    icon: History,
    isShown: (thing) => checkUIIDTemplate(thing, 'PHONE_CAMERA_RECORD') && hasRoute(recordsPage),
    press: ({ thing, navigation }) => navigation.navigate(recordsPage, { thing }),
  },
  {
    name: 'SHARE_DEVICE',
    icon: Share2,
    isShown: (thing) => isSharable(thing) && hasRoute('AddDeviceShareAccessScreen'),
    worksWithoutPicture: () => true,
    press: ({ thing, navigation }) => openSharing(navigation, thing),
  },
  {
    name: 'CAMERA_MUTE',
    icon: VolumeX,
    getIcon: (context) => (isSoundOn(context) ? Volume2 : VolumeX),
    isShown: DeviceFunctionCreator.isSupportPhoneCameraMute,
    isOn: (context) => !isSoundOn(context),
    press: (context) => setCameraSound(context.thing, getOpposite(context.thing, 'speakOn', isSoundOn(context))),
  },
  {
    name: 'ROTATE',
    icon: RotateCw,
    isShown: DeviceFunctionCreator.isSupportPhoneCameraRotate,
    ...togglesParam('rotate'),
  },
  {
    name: 'FLIP',
    icon: FlipVertical,
    isShown: DeviceFunctionCreator.isSupportPhoneCameraFlip,
    ...togglesParam('screenFlip'),
  },
]
