import { runInAction } from 'mobx'
import { kitTimeout, blasterType } from '../../core/config/infrared'
import { nameFailure } from '../../core/errors/nameFailure'
import { VibrateManager } from '../../core/events/VibrateManager'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isExpected } from '../../core/util/isExpected'
import { isRecord, toList } from '../../core/util/outside'
import {
  type ApplianceType,
  type InfraredSend,
  type RemoteControl,
  YkInfraredReactModule as kit,
} from '../../native/infrared'
import { answerOf } from '../../native/registry'
import type { Callback } from '../../native/types'
import { toast } from '../../ui/toasts/ToastUtil'
import type { Device } from '../device'
import { InfraredApi } from './InfraredApi'
import { baseKeys } from './InfraredConstants'
import { InfraredStore } from './InfraredStore'
import { getKitAccount } from './kitAccount'

const tag = 'YkInfraredHelper '
const timedOut: Result = { error: 99_999, msg: '请求超时' }

export interface Brand {
  bid: unknown
  name?: string
}
/** A remote that may fit the user's appliance. */
export interface Candidate {
  rid: string
  /** The test code; several remotes may have the same. */
  rc_command: string
}
/** The codes of a remote's keys. */
export type KeyTable = RemoteControl['rcCommand']
/** A key that is listed below the remote on the screen. */
export interface ExtendedKey {
  key: string
  srcCode: string
}
/** The kit's answer after a blaster has listened to a remote: the key's code, or that none came. */
export interface LearnReply {
  dataStatus?: 'DATA_LEARNING_SUCCESS' | 'DATA_LEARNING_FAILED'
  data?: string
}
type OfBlaster = { macAddress: string }
type RemoteQuery = OfBlaster & { rid: string }

/** Resolves with `result` when a request to the kit, another company's infrared software, has taken too long. */
const timeoutPromise = <T = Result>(result = timedOut as T): Promise<T> =>
  new Promise((done) => setTimeout(() => done(result), kitTimeout))

/** Whether the device is online. If it isn't, a toast says so. */
export function isOnline(thing: { online: boolean } | undefined, showToast = true): boolean {
  if (thing?.online) return true
  if (showToast) toast('DEVICE_OFFLINE_TEXT')
  return false
}
/** Whether another user has shared the device with this one. */
export const isShareReceiverThing = ({ sharedBy }: { sharedBy?: unknown }): boolean => Boolean(sharedBy)

const warn = (what: string, error: unknown): void => LogUtil.warn(tag, what, ' ', nameFailure(error))

/** Signs in if needed, then asks the kit. Returns `empty` if it doesn't answer. */
async function askKit<Reply, T>(
  what: string,
  empty: T,
  call: (callback: Callback<Reply>) => unknown,
  read: (reply: Reply) => T,
): Promise<T> {
  const answer = async () =>
    (await YkInfraredHelper.ensureHasLoginYkAccount()) ? read(await answerOf<Reply>(call)) : empty
  try {
    return await Promise.race([answer(), timeoutPromise(empty)])
  } catch (error) {
    warn(what, error)
    return empty
  }
}
/** Sends a command to the kit. The answer is only logged. */
async function sendCommand(what: string, call: (callback: Callback<unknown>) => unknown): Promise<void> {
  const answer = await askKit(what, undefined, call, (reply) => (isRecord(reply) ? reply['error'] : typeof reply))
  LogUtil.info(tag, what, ' ', answer)
}

/** Reads a remote from outside; null if it isn't the remote `rid`, or has no keys. */
function readRemote(answer: unknown, rid: string): RemoteControl | null {
  try {
    const remote = typeof answer === 'string' ? JSON.parse(answer) : answer
    return isRecord(remote) && remote['rid'] === rid && isRecord(remote['rcCommand']) ? (remote as RemoteControl) : null
  } catch {
    return null
  }
}

/**
 * Sends a code through the kit on the phone or, if that fails, the kit's cloud, whose answer it returns. Stops when `isWanted`
 * gives false.
 */
async function sendCode(
  call: typeof kit.sendInfraredCMD,
  params: InfraredSend,
  isWanted = () => true,
): Promise<Result | undefined> {
  try {
    if (params.isShareReceiver) return await InfraredApi.sendInfraredCodeByYkApi(params)
    if (!(await YkInfraredHelper.ensureHasLoginYkAccount()) || !isWanted()) return undefined
    const reply = await answerOf<{ error: number }>((callback) => call(params, callback)).catch(() => undefined)
    if (reply?.error !== 0 && isWanted()) return await InfraredApi.sendInfraredCodeByYkApi(params)
  } catch (error) {
    warn('send', error)
  }
  return undefined
}

/** All requests to the kit: another company's software and cloud, which have the codes of infrared remotes and send them. */
export const YkInfraredHelper = {
  /** Signs in at the kit if the user has an infrared blaster, to make the first key press quick. */
  init(things: readonly (Pick<Device, 'uiid' | 'params'> & { sharedBy?: unknown })[]): void {
    const isOwnBlaster = (thing: (typeof things)[number]) =>
      thing.uiid === blasterType && !isShareReceiverThing(thing) && !thing.params['parentid']
    if (things.some(isOwnBlaster)) void YkInfraredHelper.loginYkAccount()
  },
  isYkAccountLogin: (): boolean => InfraredStore.isLogin,
  loginYkAccount(): Promise<Result> {
    LogUtil.info(tag, 'sign in')
    const { userId } = currentUserStore
    const { account, password } = getKitAccount()
    const signingIn = answerOf<{ isInitSuccess: boolean; isLoginSuccess: boolean }>((callback) =>
      kit.login(account, password, callback),
    ).then(
      (reply): Result => {
        const isDone = Boolean(reply?.isInitSuccess && reply.isLoginSuccess)
        // the user may have signed out meanwhile
        if (currentUserStore.userId === userId) runInAction(() => (InfraredStore.isLogin = isDone))
        return { error: isDone ? 0 : 1 }
      },
      (error: unknown): Result => {
        warn('sign in', error)
        return { error: 1 }
      },
    )
    return Promise.race([signingIn, timeoutPromise()])
  },
  /** Signs in at the kit, unless that is done already. False if it fails. */
  async ensureHasLoginYkAccount(): Promise<boolean> {
    return YkInfraredHelper.isYkAccountLogin() || (await YkInfraredHelper.loginYkAccount()).error === 0
  },

  /** Finds a remote's codes on the phone, in the cloud or at the kit. */
  async getRemoteControl(args: RemoteQuery): Promise<RemoteControl | null> {
    try {
      const known = await InfraredStore.getRemoteControl(args)
      if (known) return known
      const stored = await InfraredApi.getInfraredRcByQxApi(args).catch((error: unknown) => warn('look up', error))
      let remote = readRemote(stored, args.rid)
      if (!remote) {
        remote = await YkInfraredHelper.getRemoteControlByYkSdk(args)
        // guests of the home read it in our cloud
        if (!remote || !(await InfraredApi.saveInfraredRcByQxApi(remote))) return null
      }
      InfraredStore.keepRemoteControl(remote)
      return remote
    } catch (error) {
      warn('look up', error)
      return null
    }
  },

  /** Sends a code of a remote that the user tries before adding it. */
  sendInfraredCodeInTest(params: InfraredSend): Promise<Result | undefined> {
    const pressedAt = Date.now()
    return sendCode(kit.sendInfraredCMDInTest, params, () => isExpected(pressedAt))
  },
  /** Sends the code of a pressed key. Resolves after the kit's timeout at the latest. */
  sendInfraredCode: (params: InfraredSend, isWanted?: () => boolean): Promise<Result | undefined> =>
    Promise.race([sendCode(kit.sendInfraredCMD, params, isWanted), timeoutPromise()]),

  getBrandListByYkSdk: (query: OfBlaster & { tid: ApplianceType }): Promise<Brand[]> =>
    askKit<{ brandArray?: unknown }, Brand[]>(
      'brands',
      [],
      (callback) => kit.getDeviceBrandList(query, callback as never),
      (reply) => YkInfraredHelper.deleteArrayRepeatObj(toList<Brand>(reply?.brandArray).filter(isRecord), 'bid'),
    ),
  /**
   * The remotes that may fit an appliance of this kind and brand; undefined if the kit doesn't answer. One without a test code
   * can't be tried.
   */
  getMatchRcListByYkSdk: (query: OfBlaster & { tid: ApplianceType; bid: unknown }): Promise<Candidate[] | undefined> =>
    askKit<{ matchRemoteControlArray?: unknown }, Candidate[] | undefined>(
      'candidates',
      undefined,
      (callback) => kit.getMatchRemoteControlList(query, callback as never),
      (reply) =>
        toList<Candidate>(reply?.matchRemoteControlArray).filter((one) => isRecord(one) && Boolean(one.rc_command)),
    ),
  /** Asks only the kit for a remote's codes. Use `getRemoteControl`, which looks in all places. */
  getRemoteControlByYkSdk: ({ macAddress, rid }: RemoteQuery): Promise<RemoteControl | null> =>
    askKit<{ remoteControl?: unknown }, RemoteControl | null>(
      'remote',
      null,
      (callback) => kit.getRemoteControl({ macAddress, rid }, callback as never),
      (reply) => readRemote(reply?.remoteControl, rid),
    ),

  /** Turns a blaster's night light on or off. The blaster never reports it. */
  async sendNightLightByYkSdk(thing: Pick<Device, 'template'>, args: object): Promise<void> {
    VibrateManager.getInstance().vibrate(thing)
    await sendCommand('night light', (callback) => kit.sendNightLight(args, callback))
  },

  /** Lets the blaster learn a key: it waits for the signal of the real remote. */
  startLearnByYkSdk: ({ macAddress }: OfBlaster): Promise<LearnReply> =>
    askKit<LearnReply, LearnReply>(
      'learn',
      timedOut as LearnReply,
      (callback) => kit.startLearn({ macAddress }, callback as never),
      (reply) => reply ?? {},
    ),
  learnStopByYkSdk: (args: OfBlaster): Promise<void> =>
    sendCommand('stop learning', (callback) => kit.learnStop(args, callback)),

  /** Whether the key has a fixed place on the remote on the screen. */
  isBaseKeyCode: (tid: number, key: string): boolean => Boolean(baseKeys[Number(tid)]?.includes(key)),
  /** The keys that are listed below the remote on the screen. */
  getExKeyCodes: ({ rcCommand, tid }: { rcCommand?: KeyTable; tid: number }): ExtendedKey[] =>
    Object.entries(rcCommand ?? {}).flatMap(([key, command]) =>
      YkInfraredHelper.isBaseKeyCode(tid, key) ? [] : [{ ...command, key }],
    ),
  /** Keeps only the first element with each value of the field. */
  deleteArrayRepeatObj<T extends object>(array: readonly T[], field: keyof T): T[] {
    const seen = new Set<unknown>()
    return toList<T>(array).filter((one) => !seen.has(one[field]) && seen.add(one[field]))
  },
  /** Recognises a model of set-top box by its name. No page uses it. */
  isLittleApple2: (name: string): boolean => name.length > 3 && name.startsWith('小苹果2'),
}
