import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { type PartnerItem, type PartnerReply, type Registration } from '../../../connectivity/pairing/deviceRequests'
import { getFailureKind, PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { ServerItem } from '../../../things/templates/template'
import { fail, type Failure, type PairRun, type StepContext } from './PairRun'

/** Milliseconds for reading the devices of all homes. */
const searchTimeout = 10_000
/** Milliseconds for reading a device's name, while the device waits to be registered. */
const nameTimeout = 3000

/** The error code in an answer: 0 after success, undefined without an answer. */
export const getError = (reply: unknown): number | undefined => {
  const error = (reply as { error?: unknown } | undefined | false) && (reply as { error?: unknown }).error
  return Number.isFinite(error) ? (error as number) : undefined
}

type Test = (itemData: ServerItem['itemData']) => boolean
/** Looks for a device in all homes of the user, as the cloud has them now. */
export async function findInHomes(matches: Test): Promise<ServerItem | undefined> {
  const ids = [homeStore.currentHome, ...homeStore.ownHomeList].flatMap(({ id }) => id || [])
  const read = () => Promise.all([...new Set(ids)].map((familyid) => HomeHttp.httpReadTheHomeThingList({ familyid })))
  const lists = await CommonUtils.timeoutCall(read, searchTimeout).catch(() => [])
  return lists.flatMap((list) => list || []).find(({ itemData }) => matches(itemData))
}
/** Looks for a device by its id in all homes of the user. */
export const findAtHome = (deviceid: string): Promise<ServerItem | undefined> =>
  findInHomes((itemData) => itemData['deviceid'] === deviceid)

/** What the cloud knows about a device. */
export interface KnownDevice {
  name?: string
  family?: { familyid?: string; roomid?: string }
  params?: { parentid?: string }
}
/** Reads a device from the cloud; undefined if it isn't the user's, or if the cloud doesn't answer. */
export async function readDevice(deviceid: string): Promise<KnownDevice | undefined> {
  const reply = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: deviceid }] }).catch(() => undefined)
  return reply?.thingList?.[0]?.itemData as KnownDevice | undefined
}
/** Notes the user's name for a device before it is registered once more, as the cloud may answer with the maker's name. */
export async function rememberName({ run, info }: StepContext): Promise<void> {
  const deviceid = info['deviceid'] as string
  const here = ThingsStore.findDeviceEntityById(deviceid)
  const mayBeElsewhere = !here && homeStore.ownHomeList.length > 1
  const read = () => CommonUtils.timeoutCall(readDevice, nameTimeout, deviceid).catch(() => undefined)
  run.deviceName = (mayBeElsewhere ? await read() : here)?.name ?? ''
}

type PartnerTest = (params: Record<string, any>) => boolean
/** Finds a partner's device in the user's homes. */
const findPartner = async (matches: PartnerTest): Promise<ServerItem['itemData'] | undefined> =>
  (await findInHomes(({ params }) => matches(params ?? {})))?.itemData
/** The user's name for a partner's device whose id isn't known yet. */
export async function findPartnerName(matches: PartnerTest): Promise<string | undefined> {
  const here = ThingsStore.getDevices().find(({ params }) => matches(params ?? {}))
  return here ? here.name : ((await findPartner(matches))?.['name'] as string | undefined)
}
/** `rememberName` for a partner's device. */
export const rememberPartnerName = async (run: PairRun, matches: PartnerTest): Promise<void> => {
  run.deviceName = (await findPartnerName(matches)) ?? ''
}

/** Whether a device may be in the account after a failure: the cloud hasn't answered, or says that the device is taken. */
const mayBeThere = (entry: Pick<PairErrorEntry, 'KIND'>, code: number): boolean =>
  ['noCloud', 'others'].includes(getFailureKind(entry, code))

/**
 * Checks the cloud's answer to a registration, and fails the run if the device isn't in the account. Without an answer,
 * or if the device is said to be taken, an earlier request may have added it: then it is in one of the user's homes.
 */
export async function judgeRegistration(
  reply: Registration | false | undefined,
  failure: Failure,
  { info }: Pick<StepContext, 'info'>,
): Promise<Registration> {
  const { deviceid } = info as { deviceid: string }
  const code = getError(reply) ?? PairErrorCode.HTTP_FAIL_CODE
  if (reply && code === 0) return reply
  const found = mayBeThere(failure.entry, code) && (await findAtHome(deviceid))
  return found ? { error: 0, data: { itemData: found.itemData } } : fail({ ...failure, code })
}

/**
 * Checks the cloud's answer for a device of another maker. Returns the device's record, or the error code. `matches` finds
 * the device among those of the user.
 */
export async function judgePartner(
  reply: PartnerReply | false | undefined,
  matches: PartnerTest,
): Promise<PartnerItem | number> {
  const code = getError(reply) || PairErrorCode.HTTP_FAIL_CODE
  const added = reply && reply.error === 0 ? reply.data?.thingList?.[0]?.itemData : undefined
  const found = added ?? (mayBeThere({ KIND: 'unregistered' }, code) && (await findPartner(matches)))
  return found ? (found as PartnerItem) : code
}
