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
/** Milliseconds for reading one device, while the user or a new device waits. */
const readTimeout = 3000

/** The error code in an answer: 0 after success, undefined without an answer. */
export const getError = (reply: unknown): number | undefined => {
  const error = (reply as { error?: unknown } | undefined | false) && (reply as { error?: unknown }).error
  return Number.isFinite(error) ? (error as number) : undefined
}

type ItemData = ServerItem['itemData']
/** Recognises a device by its record in the cloud. */
type Test = (itemData: ItemData) => boolean
/**
 * Looks for a device in all homes of the user, as the cloud has them now. Leaves out devices that other users have lent. False
 * if a home that may have it can't be read.
 */
export async function findInHomes(matches: Test): Promise<ServerItem | false | undefined> {
  const ids = [homeStore.currentHome, ...homeStore.ownHomeList].flatMap(({ id }) => id || [])
  const read = () => Promise.all([...new Set(ids)].map((familyid) => HomeHttp.httpReadTheHomeThingList({ familyid })))
  const lists = await CommonUtils.timeoutCall(read, searchTimeout).catch(() => [false as const])
  const found = lists.flatMap((list) => list || []).find(({ itemData }) => !itemData['sharedBy'] && matches(itemData))
  return found ?? (lists.includes(false) ? false : undefined)
}
/** Looks for a device by its id in all homes of the user, like `findInHomes`. */
export const findAtHome = (deviceid: string): Promise<ServerItem | false | undefined> =>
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
/** Like `readDevice`, but soon gives up, as the user or a new device waits for the answer. */
export const readDeviceSoon = (deviceid: string): Promise<KnownDevice | undefined> =>
  CommonUtils.timeoutCall(readDevice, readTimeout, deviceid).catch(() => undefined)
/** Notes the user's name for a device before it is registered once more, as the cloud may answer with the maker's name. */
export async function rememberName({ run, info }: StepContext): Promise<void> {
  const deviceid = info['deviceid'] as string
  const here = ThingsStore.findDeviceEntityById(deviceid)
  const mayBeElsewhere = !here && homeStore.ownHomeList.length > 1
  run.deviceName = (mayBeElsewhere ? await readDeviceSoon(deviceid) : here)?.name ?? ''
}

/** Recognises a partner's device by its params. */
type PartnerTest = (params: Record<string, any>) => boolean
/** The user's name for a partner's device whose id isn't known yet. Leaves out devices that other users have lent. */
export async function findPartnerName(matches: PartnerTest): Promise<string | undefined> {
  const isIt = ({ params }: { params?: Record<string, any> }) => matches(params ?? {})
  const here = ThingsStore.getDevices().find((thing) => !thing.sharedBy && isIt(thing))
  if (here) return here.name
  const found = await findInHomes(isIt)
  return found ? (found.itemData['name'] as string) : undefined
}
/** Notes the user's name for a partner's device before the device is registered once more. */
export const rememberPartnerName = async (run: PairRun, matches: PartnerTest): Promise<void> => {
  run.deviceName = (await findPartnerName(matches)) ?? ''
}

/**
 * Looks in the user's homes for a device if the cloud hasn't answered, or says that it is taken: an earlier request may
 * have added it. Returns its record there, or the error code to fail with.
 */
async function findAfterFailure(
  entry: Pick<PairErrorEntry, 'KIND'>,
  code: number,
  matches: Test,
): Promise<ItemData | number> {
  const mayBeThere = ['noCloud', 'others'].includes(getFailureKind(entry, code))
  const found = mayBeThere ? await findInHomes(matches) : undefined
  if (found) return found.itemData
  return found === false ? PairErrorCode.HTTP_FAIL_CODE : code // the cloud hasn't said whose it is
}

/** Checks the cloud's answer to a registration, and fails the run if the device isn't in the account. */
export async function judgeRegistration(
  reply: Registration | false | undefined,
  failure: Failure,
  { info }: Pick<StepContext, 'info'>,
): Promise<Registration> {
  const code = getError(reply) ?? PairErrorCode.HTTP_FAIL_CODE
  if (reply && code === 0) return reply
  const found = await findAfterFailure(failure.entry, code, ({ deviceid }) => deviceid === info['deviceid'])
  return typeof found === 'number' ? fail({ ...failure, code: found }) : { error: 0, data: { itemData: found } }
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
  const isIt: Test = ({ params }) => matches(params ?? {})
  return added ?? ((await findAfterFailure({ KIND: 'unregistered' }, code, isIt)) as PartnerItem | number)
}
