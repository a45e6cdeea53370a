import type { Result } from '../../core/result'
import { isExpected } from '../../core/util/isExpected'
import { isRecord } from '../../core/util/outside'
import { toast } from '../../ui/toasts/ToastUtil'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { contains } from './awaitedCommands'
import { turnsOffByItself } from './turnsOffByItself'
import { operatorWorld } from './operatorWorld'
import { addressed, isSavedByCloud } from './transport'

// A press is a command that the user has just given. While it waits to be sent, a newer one for the same params replaces it.

/** Names what a press changes, where its params alone don't show that. */
export interface Meaning {
  /** A name such as "move". A newer press with the same name replaces this one. */
  about?: string
}

interface Channel {
  outlet: number
}
const isChannels = (value: unknown): value is Channel[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => isRecord(one) && 'outlet' in one)
const nameChannel = (key: string, { outlet }: Channel): string => `${key} ${outlet}`
/** The common name of all params that move a motor. */
const motion = 'motion'

const isSame = (one: unknown, other: unknown): boolean => contains(one, other) && contains(other, one)

/** One command of the user, from the press to its result. */
export class Press {
  readonly since = Date.now()
  /** The result; undefined until there is one. */
  result?: Result
  /** The press that has replaced this one. */
  newer?: Press
  /** Later presses about the same keys, or about some of them. */
  readonly changedBy: Press[] = []
  /** Resolves when a newer press replaces this one, which then isn't sent any more. */
  readonly replaced: Promise<void>
  /** Resolves when the device has carried out a newer press, so that nothing needs to wait for this one. */
  readonly outdated: Promise<void>
  /** Resolves when the device has carried out this press. */
  readonly obeyed: Promise<void>
  private tellReplaced!: () => void
  private tellObeyed!: () => void

  constructor(
    private readonly thing: Device,
    /** The params that may still be sent, without those that a newer press sets. Undefined once it is replaced. */
    public rest: Params | undefined,
    private readonly meaning: Meaning = {},
    /** Sends it again. Missing if the device would then do something twice. */
    readonly repeat?: () => Promise<Result>,
  ) {
    this.replaced = new Promise((tell) => (this.tellReplaced = tell))
    this.obeyed = new Promise((tell) => (this.tellObeyed = tell))
    this.outdated = this.replaced.then(() => Promise.race([this.newer!.obeyed, this.newer!.outdated]))
  }

  private isMotion(key: string): boolean {
    return Boolean(this.thing.protocol?.movedBy?.includes(key))
  }
  /** All values that this press sets, by name. */
  get wishes(): Map<string, unknown> {
    const { about } = this.meaning
    if (!this.rest) return new Map()
    if (about) return new Map([[about, this.rest]])
    const wishes = Object.entries(this.rest).flatMap(([key, value]): [string, unknown][] => {
      if (this.isMotion(key)) return [[motion, { [key]: value }]]
      return isChannels(value) ? value.map((one) => [nameChannel(key, one), one]) : [[key, value]]
    })
    return new Map(wishes)
  }
  /** The params without these names. Channels can be removed one by one; any other name removes the whole command. */
  private without(lost: readonly string[]): Params | undefined {
    const rest = { ...this.rest }
    for (const [key, value] of Object.entries(rest)) {
      if (lost.includes(this.isMotion(key) ? motion : key)) return undefined
      if (!isChannels(value)) continue
      rest[key] = value.filter((one) => !lost.includes(nameChannel(key, one)))
      if (!rest[key].length) return undefined
    }
    return rest
  }
  /** Removes the params that a newer press sets to other values. */
  giveWayTo(newer: Press): void {
    const { about } = this.meaning
    const next = newer.wishes
    const isLost = ([name, value]: [string, unknown]): boolean =>
      next.has(name) && (about !== undefined || !isSame(value, next.get(name)))
    const lost = [...this.wishes].filter(isLost).map(([name]) => name)
    if (!lost.length) return
    this.changedBy.push(newer)
    this.rest = about ? undefined : this.without(lost)
    if (this.rest) return
    this.newer = newer
    this.tellReplaced()
  }
  /** Sets the result. */
  end(result: Result): void {
    this.result = result
    if (result.error === 0) this.tellObeyed()
  }

  /** The last press that has replaced this one, or this one itself. */
  get newest(): Press {
    return this.newer?.newest ?? this
  }
  /** The value that the last press after this one sets for a param, whether the device has answered that press or not. */
  findNewer(name: string): unknown {
    const all = presses.get(this.thing.deviceid) ?? []
    const newer = all.slice(all.indexOf(this) + 1).findLast(({ wishes }) => wishes.has(name))
    return newer?.wishes.get(name)
  }
  /** Whether the device has already accepted a later press for the same params. */
  get isOvertaken(): boolean {
    return this.changedBy.some(({ newest }) => newest.result?.error === 0)
  }
}

/** The presses of each device, until the last of them is answered. */
const presses = new Map<string, Press[]>()

/** Adds a press, and takes out of earlier ones what it changes. */
function addPress(deviceid: string, press: Press): void {
  const earlier = presses.get(deviceid) ?? []
  for (const one of earlier) one.giveWayTo(press)
  presses.set(deviceid, [...earlier, press])
}
/** Forgets the presses of a device when all of them are answered. */
function forgetAnswered(deviceid: string): void {
  if (presses.get(deviceid)?.every(({ result }) => result)) presses.delete(deviceid)
}

/** The value that the last unanswered press sets for this param or channel. The next press on a switch does the opposite. */
export const findAsked = ({ deviceid }: Pick<Device, 'deviceid'>, name: string): unknown =>
  presses
    .get(deviceid)
    ?.findLast(({ result, wishes }) => !result && wishes.has(name))
    ?.wishes.get(name)

/**
 * Cancels the waiting commands of this kind, then calls `ask`, such as a question to the cloud. True if a new command may be
 * sent: `ask` has said yes, no newer press has come meanwhile, and the phone hasn't slept. After a sleep the user is told.
 */
export async function askBeforeSending(thing: Device, about: string, ask: () => Promise<boolean>): Promise<boolean> {
  const press = new Press(thing, {}, { about })
  addPress(thing.deviceid, press)
  try {
    if (!(await ask()) || press.newer) return false
    if (isExpected(press.since)) return true
    toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    return false
  } finally {
    press.end(WsErrors.ERROR_REPLACED)
    forgetAnswered(thing.deviceid)
  }
}

/**
 * Whether a command may be sent twice without harm. It may if it sets a state, which the cloud saves; not for a relay that
 * turns off by itself, as that could open a gate twice.
 */
const mayRepeat = ({ thing, params }: { thing: Device; params: Params }): boolean =>
  isSavedByCloud(params) && !turnsOffByItself(thing)

/** How a command competes with other commands for the same device. */
export interface Order extends Meaning {
  /** The caller needs the answer, so no newer command replaces this one. */
  isQuestion?: boolean
  /** The command is for a group, and each member gets a press of its own. */
  hasParts?: boolean
}
/** Whether a command neither replaces others nor is replaced, such as a ready-made Bluetooth frame. */
const isAlone = ({ about, isQuestion }: Order, params: Params): boolean =>
  !about && (isQuestion || 'advertiseData' in params)

/** The device's own number of its answer, which grows with each command. */
const getAnswerNumber = ({ result }: Press): number => Number((result as { seq?: unknown } | undefined)?.seq)

/** Sends the newest press again if the device may have carried out an older one after it, by the numbers of its answers. */
async function sendNewestAgain(thing: Device, older: Press): Promise<void> {
  for (const newest of new Set(older.changedBy.map((press) => press.newest))) {
    if (newest.result?.error !== 0 || getAnswerNumber(older) < getAnswerNumber(newest)) continue
    if (!isExpected(newest.since)) continue // the device may have been used since
    const result = await newest.repeat?.()
    if (result?.error && result.error !== WsErrors.ERROR_REPLACED.error) operatorWorld.tellNotResponding([thing])
  }
}

/**
 * Sends a command. Until then a newer one for the same params can replace it: `send` must only send `press.rest`. Resolves
 * with `ERROR_REPLACED` if it was replaced.
 */
export async function enqueue(
  thing: Device,
  params: Params,
  order: Order,
  send: (press: Press) => Promise<Result>,
): Promise<Result> {
  if (isAlone(order, params)) return send(new Press(thing, params))
  const repeat = () => enqueue(thing, press.rest ?? params, order, send) // without what has been changed since
  const isState = !order.about && !order.hasParts && mayRepeat(addressed({ thing, params }))
  const press: Press = new Press(thing, params, order, isState ? repeat : undefined)
  const deviceid = params['subDevId'] || thing.deviceid
  addPress(deviceid, press)
  const sending = send(press).then((result) => {
    press.end(result)
    forgetAnswered(deviceid)
    if (result.error === 0) void sendNewestAgain(thing, press)
    return result.error && press.newer ? WsErrors.ERROR_REPLACED : result
  })
  return Promise.race([sending, press.outdated.then(() => WsErrors.ERROR_REPLACED)])
}
