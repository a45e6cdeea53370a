import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { TextKey } from '../../../core/texts/I18n'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { CustomCameraModule, type RtspInfo } from '../../../native/cameras'
import { isSame } from '../../../things/changes/mergeEdits'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'

/** What the user can set of a camera's stream. The password never goes into a log. */
export interface StreamSettings {
  /** The router gives the camera its address. */
  isAutomatic: boolean
  ipAddress: string
  password: string
}
/** A camera's stream: its settings, and whether it is on. */
export interface StreamRecord extends StreamSettings {
  isOn: boolean
}

const maxPasswordLength = 32
/** Reads a flag that a camera reports as a number or as text. */
export const isOn = (flag: unknown): boolean => Number(flag ?? 0) !== 0
/** Whether the password has signs that would break the stream's address. */
export const hasForbiddenSign = (password: string): boolean => /[@%&+?'/]/.test(password)

/** Reads optional fields. Returns none if that fails. */
async function readMore<T extends object>(name: string, ask: () => Promise<T>): Promise<Partial<T>> {
  try {
    return (await cameraRead(ask)) ?? {}
  } catch (error) {
    LogUtil.warn('get ', name, ' error:', nameFailure(error))
    return {}
  }
}

/** Reads the whole stream record. Throws without the network settings, as the record is written back whole. */
async function readWhole(did: string): Promise<RtspInfo> {
  const info = await cameraRead(() => CustomCameraModule.getRTSPInfo(did))
  if (!info || typeof info !== 'object') throw new Error('no record')
  const { newPwd } = await readMore('user2 password', () => CustomCameraModule.getRTSPUserPwd(did))
  const sizes = []
  for (const stream of [0, 1] as const)
    sizes.push(await readMore('video pixel', () => CustomCameraModule.getVideoPixel(did, stream)))
  return { ...sizes[1], ...sizes[0], ...(newPwd !== undefined && { user2Pwd: newPwd }), ...info }
}

const toStream = ({ ipAddress, dhcpFlag, rtspEnable, user2Pwd }: RtspInfo): StreamRecord => ({
  isAutomatic: isOn(dhcpFlag),
  ipAddress: String(ipAddress ?? ''),
  password: String(user2Pwd ?? ''),
  isOn: isOn(rtspEnable),
})
export const readStream = async (did: string): Promise<StreamRecord> => toStream(await readWhole(did))

/** What shows whether a change was stored. Leaves out an automatic address, which the router may change. */
const toComparable = ({ isOn: isServed, isAutomatic, ipAddress }: StreamRecord) => [isServed, isAutomatic || ipAddress]
/** Changes these fields in the camera's current record, which is always written whole. */
async function changeRecord(did: string, part: Partial<RtspInfo>): Promise<RtspInfo> {
  const next = { ...(await readWhole(did)), ...part }
  const isStored = async () => isSame(toComparable(toStream(await readWhole(did))), toComparable(toStream(next)))
  await writeSurely(() => cameraWrite(() => CustomCameraModule.setRTSPInfo(did, next)), isStored)
  return next
}
function changePassword(did: string, password: string): Promise<void> {
  const isStored = async () => (await cameraRead(() => CustomCameraModule.getRTSPUserPwd(did))).newPwd === password
  return writeSurely(() => cameraWrite(() => CustomCameraModule.setRTSPUserPwd(did, password)), isStored)
}
export const switchStream = (did: string, rtspEnable: boolean): Promise<unknown> => changeRecord(did, { rtspEnable })

/** Writes only what differs from `opened`. Returns the current settings. */
export async function writeStream(did: string, opened: StreamSettings, wish: StreamSettings): Promise<StreamSettings> {
  const { isAutomatic, ipAddress, password } = wish
  const isNewPassword = password !== opened.password
  const isNewAddress = isAutomatic !== opened.isAutomatic || ipAddress !== opened.ipAddress
  if (isNewPassword) await changePassword(did, password)
  const part: Partial<RtspInfo> = {
    ...(isNewPassword && { user2Pwd: password }),
    ...(isNewAddress && { dhcpFlag: isAutomatic, ...(!isAutomatic && { ipAddress }) }),
  }
  const now = toStream(isNewPassword || isNewAddress ? await changeRecord(did, part) : await readWhole(did))
  return { ...now, password: now.password || password }
}

const isIpAddress = (text: string): boolean =>
  /^\d{1,3}(\.\d{1,3}){3}$/.test(text) && text.split('.').every((part) => Number(part) <= 255)

/** Whether the camera has an address. An automatic one may be missing for a while. */
export const hasAddress = ({ ipAddress }: StreamSettings): boolean => isIpAddress(ipAddress)
/** The first mistake in these settings. */
export function findFault({ isAutomatic, password, ipAddress }: StreamSettings): TextKey | undefined {
  if (!password) return 'password_not'
  if (ValidateUtil._CheckSBC(password)) return 'IOT_CAMERA_RTSP_USER2_PWD_ERROR'
  if (password.length > maxPasswordLength) return 'IOT_CAMERA_RTSP_USER2_PWD_LEN_ERROR'
  return isAutomatic || isIpAddress(ipAddress) ? undefined : 'IOT_CAMERA_RTSP_IP_ADDRESS_ERROR'
}

/** The user name for all streams. */
export const streamUser = 'rtsp'
export const getStreamAddress = ({ password, ipAddress }: StreamSettings): string =>
  `rtsp://${streamUser}:${encodeURIComponent(password)}@${ipAddress}:554/av_stream/ch0`
