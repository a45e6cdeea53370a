import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { type PartnerItem, type PartnerReply, type Registration } from '../../../connectivity/pairing/deviceRequests'
import { getFailureKind, PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { ServerItem } from '../../../things/templates/template'
import { fail, type Failure, type PairRun, type StepContext } from './PairRun'

/** In milliseconds; the user is waiting. */
const lookTime = 10_000
/** The same for a name alone: a device waits to be registered. */
const nameTime = 3000

/** Zero, a refusal's number, or nothing without an answer. */
export const getError = (reply: unknown): number | undefined => {
  const error = (reply as { error?: unknown } | undefined | false) && (reply as { error?: unknown }).error
  return Number.isFinite(error) ? (error as number) : undefined
}

type Test = (itemData: ServerItem['itemData']) => boolean
const getHomes = (): string[] => [
  ...new Set([homeStore.currentHome, ...homeStore.ownHomeList].flatMap(({ id }) => id || [])),
]
/** The devices of each of the user's homes, as the cloud has them now; false for a home that couldn't be read. */
async function readHomes(homes = getHomes(), longest = lookTime): Promise<(ServerItem[] | false)[]> {
  const read = () => Promise.all(homes.map((familyid) => HomeHttp.httpReadTheHomeThingList({ familyid })))
  return CommonUtils.timeoutCall(read, longest).catch(() => [])
}
/** A device in any home of the user. */
export const findWhere = async (isIt: Test): Promise<ServerItem | undefined> =>
  (await readHomes()).flatMap((list) => list || []).find(({ itemData }) => isIt(itemData))
/** A device before it is registered, maybe once more. */
interface Before {
  /** What the user calls it: the cloud may answer with the maker's name. */
  name?: string
  /** It is in none of the user's homes. False also if one of them couldn't be read. */
  isNew: boolean
}
async function lookFor(isIt: Test, homes = getHomes(), longest = lookTime): Promise<Before> {
  const lists = await readHomes(homes, longest)
  const known = lists.flatMap((list) => list || []).find(({ itemData }) => isIt(itemData))
  const isWhole = lists.length === homes.length && !lists.includes(false)
  return known ? { name: known.itemData['name'] as string, isNew: false } : { isNew: isWhole }
}
export async function readBefore(deviceid: string): Promise<Before> {
  const here = ThingsStore.findDeviceEntityById(deviceid)
  if (here) return { name: here.name, isNew: false }
  const others = getHomes().filter((id) => id !== homeStore.currentHome.id)
  return lookFor((itemData) => itemData?.['deviceid'] === deviceid, others, nameTime)
}
const keep = (run: PairRun, { name = '', isNew }: Before) => void Object.assign(run, { deviceName: name, isNew })
export const keepName = async ({ run, info }: StepContext): Promise<void> =>
  keep(run, await readBefore(info['deviceid']))

export interface Known {
  name?: string
  family?: { familyid?: string; roomid?: string }
  params?: { parentid?: string }
}
/** As the cloud has it now; nothing when the user doesn't have it, or the cloud doesn't answer. */
export async function readDevice(deviceid: string): Promise<Known | undefined> {
  const reply = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] }).catch(() => undefined)
  return reply?.thingList?.[0]?.itemData as Known | undefined
}
/**
 * The cloud puts a new device into the home that was opened last, maybe on another phone. It belongs in the one from which it
 * was added. If it can't be moved, the user can still choose its home on the next page.
 */
export async function bringHome(deviceid: string): Promise<void> {
  if (homeStore.ownHomeList.length < 2) return
  const home = homeStore.ownHomeList.find(({ id }) => id === homeStore.currentHome.id)
  const device = await CommonUtils.timeoutCall(readDevice, nameTime, deviceid).catch(() => undefined)
  const familyid = device?.family?.familyid
  if (!home || !familyid || familyid === home.id) return
  await HomeHttp.httpUpdateThingRoomPosition({ deviceid, familyid: home.id, roomid: '' }).catch((error: unknown) =>
    LogUtil.warn('registration ', 'move ', nameFailure(error)),
  )
}

type PartnerTest = (params: Record<string, any>) => boolean
const findPartner = async (isIt: PartnerTest): Promise<ServerItem['itemData'] | undefined> =>
  (await findWhere(({ params }) => isIt(params ?? {})))?.itemData
/** The same as `readBefore` for a partner's device, whose id isn't known yet. */
export async function readPartner(isIt: PartnerTest): Promise<Before> {
  const here = ThingsStore.getDevices().find(({ params }) => isIt(params ?? {}))
  return here ? { name: here.name, isNew: false } : lookFor(({ params }) => isIt(params ?? {}))
}
export const keepPartner = async (run: PairRun, isIt: PartnerTest): Promise<void> => keep(run, await readPartner(isIt))
export const findAtHome = (deviceid: string): Promise<ServerItem | undefined> =>
  findWhere((itemData) => itemData['deviceid'] === deviceid)

/** The cloud hasn't answered, or says that the device is taken. */
const mayBeThere = (entry: Pick<PairErrorEntry, 'KIND'>, code: number): boolean =>
  ['noCloud', 'others'].includes(getFailureKind(entry, code))

/**
 * Judges the cloud's answer to a registration. Without an answer, or if the cloud says that the device is taken, it may have
 * been added by an earlier request: then it stands in one of the user's homes.
 */
export async function judgeRegistration(
  reply: Registration | false | undefined,
  failure: Failure,
  { run, info }: Pick<StepContext, 'run' | 'info'>,
): Promise<Registration> {
  const { deviceid } = info as { deviceid: string }
  const code = getError(reply) ?? PairErrorCode.HTTP_FAIL_CODE
  if (reply && code === 0) {
    if (run.isNew) await bringHome(deviceid)
    return reply
  }
  const found = mayBeThere(failure.entry, code) && (await findAtHome(deviceid))
  return found ? { error: 0, data: { itemData: found.itemData } } : fail({ ...failure, code })
}

/**
 * The same for a device of another maker: its record in the cloud, or the number with which it was refused. `isIt` finds it
 * among the user's devices.
 */
export async function judgePartner(
  reply: PartnerReply | false | undefined,
  isIt: PartnerTest,
  isNew: boolean,
): Promise<PartnerItem | number> {
  const code = getError(reply) || PairErrorCode.HTTP_FAIL_CODE
  const added = reply && reply.error === 0 ? reply.data?.thingList?.[0]?.itemData : undefined
  if (added && isNew) await bringHome(added.deviceid)
  const found = added ?? (mayBeThere({ KIND: 'unregistered' }, code) && (await findPartner(isIt)))
  return found ? (found as PartnerItem) : code
}
