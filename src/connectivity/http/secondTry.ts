import { firstAnswer, soughtTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { backgroundTimer } from '../../native/timers'
import type { V2Path } from './paths'
import type { RequestOptions } from './request'

// One lost request or answer mustn't hold anybody up until it times out, when the next one would be answered at once.

/** These only read, although they are posted. */
const reads: readonly V2Path[] = [
  'THING',
  'HOME_PAGE',
  'FAMILY_RESOURCE_CHECK',
  'USER_MANUAL',
  'DEVICE_OTA_QUERY',
  'DEVICE_CONSUMPTION_QUERY',
  'CAMERA_SIGNALLING',
  'UPLOAD_SLOT',
  'SMART_SCENE_LIST_V2',
  'SMART_SCENE_V2_MY_SCNE',
  'SMART_SCENE_V2_GET_HISTORY',
  'SMART_SCENE_V2_GET_HISTORY_NEW',
  'SMART_SCENE_V2_DEVICE_FEATURE_HISTORY',
  'SMART_SCENES_V2_INTERNAL_GENERIC_QUERY_SCENES',
  'USER_VERIFY',
]
/**
 * These say how something shall be, whole: the second time changes nothing. A sign-in gives tokens of its own each time, and
 * a second guest, of whom nobody hears, does no harm.
 */
const sets: readonly V2Path[] = [
  'LOGIN',
  'ANONYMOUS_LOGIN',
  'UPDATE_DEVICE_INFO',
  'UPDATE_DEVICE_STATUS',
  'CHANGE_STATE',
  'DEVICE_TAGS',
  'DEVICE_BATCH_TAGS',
  'DEVICE_SETTINGS',
  'DEVICE_RELATION',
  'DEVICE_GROUP_UPDATE',
  'GROUP_DELETE',
  'BATCH_DELETE_SHARE',
  'SET_MIRAVO_EXTENAL_DEVICE',
  'MESSAGE_VIEW',
  'MESSAGE_CLEAN',
  'DEVICE_TIMER',
  'DEVICE_TIMER_ENABLE',
  'FAMILY_SWITCH',
  'ROOM_SORT',
  'ROOM_THINGS',
  'SMART_SCENE_V2_SORTS',
  'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE', // arms and disarms
  'SCENE_EXTRA_SETTTING',
  'SMART_CENTER',
  'SMART_CENTER_PRESENCE_SIMULATION',
  'RHYTHM_CONSOLE',
  'RHYTHM_SETTING',
  'USER_PROFILE',
  'USER_CLIENT_SETTING',
]
/** The second time these are refused: the old password, the code or the token is no longer good. */
const refusedTwice: readonly V2Path[] = ['MODIFY_PASSWORD', 'UPDATE_ACCOUNT', 'LOGOUT']
/** What is done only once is looked for by whoever has asked for it; of a scene that was run its page says that nobody knows. */
const isSought: readonly V2Path[] = [
  'REGISTER',
  'RESET_PASSWORD',
  'MODIFY_PASSWORD',
  'UPDATE_ACCOUNT',
  'DELETE_ACCOUNT',
  'FAMILY',
  'FAMILY_LEAVE',
  'FAMILY_SHARE',
  'ROOM',
  'GROUP_ADD',
  'SHARE_DEVICE',
  'BATCH_SHARE_DEVICE',
  'BLE_REMOTE',
  'SMART_SCENE_V2',
  'SMART_SCENE_V2_EXCUTE',
  'DEVICE_CONSUMPTION_GROUP',
  'RHYTHM_GROUP',
]

const mayComeTwice = ({ method, path }: RequestOptions): boolean =>
  method === 'POST' ? [...reads, ...sets].includes(path) : !refusedTwice.includes(path)

/** How long to wait for an answer; as long as usual without it. */
export const getPatience = (description: RequestOptions): number | undefined =>
  isSought.includes(description.path) && !mayComeTwice(description) ? soughtTimeout : description.timeout

/** These write to many things at once, which they name here. */
const ofMany: Partial<Record<V2Path, string>> = {
  DEVICE_BATCH_TAGS: 'devices',
  DEVICE_SETTINGS: 'deviceidList',
  ROOM_THINGS: 'thingList',
}
const getId = (thing: any): unknown => thing.deviceid ?? thing.id ?? thing
/** Whatever a request writes to. There is one current home, whichever is named. */
function getPlaces({ method, path }: RequestOptions, fields: Record<string, unknown>): string[] {
  const things = fields[ofMany[path] ?? '']
  const { id, deviceid = id } = path === 'FAMILY_SWITCH' ? {} : fields
  const ids = Array.isArray(things) ? things.map(getId) : [deviceid]
  return ids.map((one) => `${method} ${path} ${String(one)}`)
}

/** The newest write to each place: an older one mustn't come after it. */
const newest = new Map<string, object>()
function noteWrite(description: RequestOptions, fields: object): () => boolean {
  const own = {} // and not the fields: those of a sign-in hold a password
  if (description.method === 'GET' || reads.includes(description.path)) return () => true
  const places = getPlaces(description, fields as Record<string, unknown>)
  for (const place of places) newest.set(place, own)
  return () => places.every((place) => newest.get(place) === own)
}

const isLate = (answer: Promise<unknown>): Promise<boolean> =>
  new Promise((tell) => {
    const timer = backgroundTimer.setTimeout(() => tell(true), firstAnswer)
    const inTime = () => {
      backgroundTimer.clearTimeout(timer)
      tell(false)
    }
    answer.then(inTime, inTime)
  })

/** The first answer counts; without any the failure of the first request. */
const findFirst = <T>(first: Promise<T>, second: Promise<T>): Promise<T> =>
  new Promise((done, fail) => {
    first.then(done, (failure: unknown) => second.then(done, () => fail(failure)))
    second.then(done, () => undefined)
  })

/** Sends a request. `onAnswer` is called as soon as an answer begins: a long one isn't lost. */
type Ask<R> = (onAnswer?: () => void) => Promise<R>

/** For what only reads: asks once more if nothing has been heard for a while. */
export async function askTwice<R>(ask: Ask<R>, isWanted = () => true, again = () => ask()): Promise<R> {
  let hear!: () => void
  const beginning = new Promise<void>((tell) => (hear = tell))
  const first = ask(hear)
  if (!(await isLate(Promise.race([first, beginning]))) || !isWanted()) return first
  return findFirst(first, again())
}

/** The same for any request to our cloud, if it may come twice. */
export async function withSecondTry<R>(description: RequestOptions, fields: object, ask: Ask<R>): Promise<R> {
  if (!mayComeTwice(description)) return ask()
  return askTwice(ask, noteWrite(description, fields), async () => {
    const reply = await ask()
    const { error } = reply as Partial<Result>
    // what the first one has deleted isn't there for the second
    const isGone = description.method === 'DELETE' && error === ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA
    return isGone ? { ...reply, error: 0 } : reply
  })
}
