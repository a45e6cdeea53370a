import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { PartnerItem, PartnerReply, Registration } from '../../../connectivity/pairing/deviceRequests'
import { getFailureKind, PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { ServerItem } from '../../../things/templates/template'
import { fail, type Failure, type StepContext } from './PairRun'

/** In milliseconds; the user is waiting. */
const lookTime = 10_000
/** The same for a name alone: a device waits to be registered. */
const nameTime = 3000

/** Zero, a refusal's number, or nothing when nobody has answered. */
export const getError = (reply: unknown): number | undefined => {
  const error = (reply as { error?: unknown } | undefined | false) && (reply as { error?: unknown }).error
  return Number.isFinite(error) ? (error as number) : undefined
}

type Test = (itemData: ServerItem['itemData']) => boolean
const getHomes = (): string[] => [
  ...new Set([homeStore.currentHome, ...homeStore.ownHomeList].flatMap(({ id }) => id || [])),
]
/** The devices of each of the user's homes, as the cloud has them now; false where it doesn't say. */
async function readHomes(homes = getHomes(), longest = lookTime): Promise<(ServerItem[] | false)[]> {
  const read = () => Promise.all(homes.map((familyid) => HomeHttp.httpReadTheHomeThingList({ familyid })))
  return CommonUtils.timeoutCall(read, longest).catch(() => [])
}
export const findWhere = async (isIt: Test): Promise<ServerItem | undefined> =>
  (await readHomes()).flatMap((list) => list || []).find(({ itemData }) => isIt(itemData))
/**
 * For `before` of the step that registers a device: one that is added once more keeps its name, also when it comes from
 * another home, and the cloud may answer with the maker's.
 */
export async function keepName({ run, info }: StepContext): Promise<void> {
  const { deviceid } = info as { deviceid: string }
  const here = ThingsStore.findDeviceEntityById(deviceid)?.name
  const others = getHomes().filter((id) => id !== homeStore.currentHome.id)
  const lists = here || !others.length ? [] : await readHomes(others, nameTime)
  const there = lists.flatMap((list) => list || []).find(({ itemData }) => itemData?.['deviceid'] === deviceid)
  run.deviceName = here || (there?.itemData['name'] as string | undefined) || ''
}

type PartnerTest = (params: Record<string, any>) => boolean
const findPartner = async (isIt: PartnerTest): Promise<ServerItem['itemData'] | undefined> =>
  (await findWhere(({ params }) => isIt(params ?? {})))?.itemData
/**
 * What the user calls a partner's device, if it stands in one of the homes. It is asked before the device is added once more:
 * it may come from another home than the current one, and its new record has the maker's name.
 */
export async function findPartnerName(isIt: PartnerTest): Promise<string | undefined> {
  const here = ThingsStore.getDevices().find(({ params }) => isIt(params ?? {}))
  return here?.name ?? ((await findPartner(isIt))?.['name'] as string | undefined)
}
export const findAtHome = (deviceid: string): Promise<ServerItem | undefined> =>
  findWhere((itemData) => itemData['deviceid'] === deviceid)

/** Nobody has answered, or the cloud calls it taken. */
const mayBeThere = (entry: Pick<PairErrorEntry, 'KIND'>, code: number): boolean =>
  ['noCloud', 'others'].includes(getFailureKind(entry, code))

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
  const found = mayBeThere(failure.entry, code) && (await findAtHome(deviceid))
  return found ? { error: 0, data: { itemData: found.itemData } } : fail({ ...failure, code })
}

/**
 * The same for a device of another maker: what the cloud keeps of it, or the number with which it was refused. `isIt` knows it
 * among the user's devices: if its pairing failed after this step, the cloud calls it taken the next time.
 */
export async function judgePartner(
  reply: PartnerReply | false | undefined,
  isIt: PartnerTest,
): Promise<PartnerItem | number> {
  const code = getError(reply) || PairErrorCode.HTTP_FAIL_CODE
  const added = reply && reply.error === 0 ? reply.data?.thingList?.[0]?.itemData : undefined
  const found = added ?? (mayBeThere({ KIND: 'unregistered' }, code) && (await findPartner(isIt)))
  return found ? (found as PartnerItem) : code
}
