import { I18n } from '../../core/texts/I18n'

/** A camera as its maker's cloud describes it. */
export interface EzvizCamera {
  deviceSerial: string
  deviceName: string
  deviceVersion?: string
  deviceStatus?: number
  deviceIsEncrypt?: number
  /** Whether the camera can turn. */
  device_support_ptz?: number
  device_support_zoomdevice?: number
  camera_serial?: string
  /** Which camera of the device it is, for devices with several. */
  camera_no?: number
}
interface MeariCamera {
  sn?: string
  [field: string]: unknown
}
/** The cloud's numbers for the makers. */
const codes = { ezviz: 2, meari: 4 } as const

/** Builds the body of the request that adds a partner's cameras to the user's account. */
export const ThirdPartyDeviceManager = {
  /** Builds the body for all cameras of an Ezviz account. No page uses it. */
  doEzvizJointParams: (deviceList: readonly EzvizCamera[], { username }: { username: string }, token: string) => ({
    partnerDevice: deviceList.map((camera) => ({
      ezUserNickname: username,
      ezUserId: username,
      ezToken: token,
      ezVedioSerial: camera.deviceSerial,
      ezVedioName: camera.deviceName,
      ezVedioVersion: camera.deviceVersion,
      ezVedioStatus: camera.deviceStatus,
      ezVedioIsEncrypt: camera.deviceIsEncrypt,
      ezVedioSupportPtz: camera.device_support_ptz,
      ezVedioSupportZoom: camera.device_support_zoomdevice,
      ezCameraSerial: camera.camera_serial,
      ezCameraNo: camera.camera_no,
    })),
    accessToken: token,
    puid: username,
    type: codes.ezviz,
  }),
  /** Builds the body for one Meari camera; of a list only the first is added. */
  doMeariJointParams(device: MeariCamera | readonly MeariCamera[]) {
    const [camera = {}] = [device].flat() as MeariCamera[]
    const { sn = '' } = camera
    const miruiDeviceName = I18n.t('ORVANE_CAMERA', { id: sn.slice(-4) }).trim()
    return { partnerDevice: [{ miruiDeviceId: camera.sn, miruiDeviceName, partnerInfo: camera }], type: codes.meari }
  },
}
