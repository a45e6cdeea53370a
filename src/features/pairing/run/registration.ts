import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { PartnerItem, PartnerReply, Registration } from '../../../connectivity/pairing/deviceRequests'
import { getFailureKind, PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { homeStore } from '../../../things/model/HomeStore'
import type { ServerItem } from '../../../things/templates/template'
import { fail, type Failure } from './PairRun'

/** In milliseconds; the user is waiting. */
const lookTime = 10_000

/** Zero, a refusal's number, or nothing when nobody has answered. */
export const getError = (reply: unknown): number | undefined => {
  const error = (reply as { error?: unknown } | undefined | false) && (reply as { error?: unknown }).error
  return typeof error === 'number' ? error : undefined
}

/** Among all devices of the user's homes, as the cloud has them now. */
export async function findWhere(isIt: (itemData: ServerItem['itemData']) => boolean): Promise<ServerItem | undefined> {
  const homes = new Set([homeStore.currentHome, ...homeStore.ownHomeList].flatMap(({ id }) => id || []))
  const read = () => Promise.all([...homes].map((familyid) => HomeHttp.httpReadTheHomeThingList({ familyid })))
  const lists = await CommonUtils.timeoutCall(read, lookTime).catch(() => [])
  return lists.flatMap((list) => list || []).find(({ itemData }) => isIt(itemData))
}
export const findAtHome = (deviceid: string): Promise<ServerItem | undefined> =>
  findWhere((itemData) => itemData['deviceid'] === deviceid)

/**
 * The end of a way to a device: the cloud's word on it. A lost answer isn't a refusal, and after one the cloud calls the
 * device taken: if it stands in one of the user's homes, it has been added.
 */
export async function judgeRegistration(
  reply: Registration | false | undefined,
  failure: Failure,
  deviceid: string,
): Promise<Registration> {
  const code = getError(reply) ?? PairErrorCode.HTTP_FAIL_CODE
  if (reply && code === 0) return reply
  const mayBeThere = ['noCloud', 'others'].includes(getFailureKind(failure.entry, code))
  const found = mayBeThere && (await findAtHome(deviceid))
  return found ? { error: 0, data: { itemData: found.itemData } } : fail({ ...failure, code })
}

/**
 * Devices of other makers that this phone has added, or whose answer was lost. If their pairing failed after that, the cloud
 * calls them taken the next time.
 */
const begun = new Set<string>()

/**
 * The same for a device that its maker knows as `id`: what the cloud keeps of it, or the number with which it was refused.
 * `isIt` knows it among the user's devices.
 */
export async function judgePartner(
  reply: PartnerReply | false | undefined,
  id: string,
  isIt: (params: Record<string, any>) => boolean,
): Promise<PartnerItem | number> {
  const code = getError(reply)
  const added = reply && code === 0 ? reply.data?.thingList?.[0]?.itemData : undefined
  if (!code) begun.add(id)
  const found = added ?? (begun.has(id) && (await findWhere(({ params }) => isIt(params ?? {})))?.itemData)
  return found ? (found as PartnerItem) : code || PairErrorCode.HTTP_FAIL_CODE
}
