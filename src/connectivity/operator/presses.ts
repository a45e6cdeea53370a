import type { Result } from '../../core/result'
import { isRecord } from '../../core/util/outside'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { contains } from './awaitedCommands'
import { turnsOffByItself } from './turnsOffByItself'
import { operatorWorld } from './operatorWorld'
import { addressed, isSavedByCloud } from './road'

// A press that hasn't gone out yet is replaced by a newer one for the same keys of the device. What has gone out is gone.

/** What a press means, where its params alone don't tell. */
export interface Meaning {
  /** One word for params or frames that are about the same thing, such as "move": the newer press replaces the older. */
  about?: string
}

interface Channel {
  outlet: number
}
const isChannels = (value: unknown): value is Channel[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => isRecord(one) && 'outlet' in one)
const nameChannel = (key: string, { outlet }: Channel): string => `${key} ${outlet}`
const motion = 'motion'

const isSame = (one: unknown, other: unknown): boolean => contains(one, other) && contains(other, one)

/** What the user has pressed, from that moment on. */
export class Press {
  readonly since = Date.now()
  /** How it has ended; nothing while it is on its way. */
  result?: Result
  /** The press that has taken its place. */
  newer?: Press
  /** Later presses about the same keys, or about some of them. */
  readonly changedBy: Press[] = []
  /** It may no longer go out. */
  readonly replaced: Promise<void>
  /** The device has done what was pressed later: nothing waits for this one any more. */
  readonly outdated: Promise<void>
  readonly obeyed: Promise<void>
  private tellReplaced!: () => void
  private tellObeyed!: () => void

  constructor(
    private readonly thing: Device,
    /** What of it may still go out: less when a newer press is about one of its channels, nothing once it is replaced. */
    public rest: Params | undefined,
    private readonly meaning: Meaning = {},
    /** Sends it once more; missing where the device would then do something twice. */
    readonly repeat?: () => Promise<Result>,
  ) {
    this.replaced = new Promise((tell) => (this.tellReplaced = tell))
    this.obeyed = new Promise((tell) => (this.tellObeyed = tell))
    this.outdated = this.replaced.then(() => Promise.race([this.newer!.obeyed, this.newer!.outdated]))
  }

  private isMotion(key: string): boolean {
    return Boolean(this.thing.protocol?.movedBy?.includes(key))
  }
  /** All that it sets, by name. */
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
  /** The params of one command belong together, while each channel stands for itself. */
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
  /** Takes out what the newer press sets differently. */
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
  end(result: Result): void {
    this.result = result
    if (result.error === 0) this.tellObeyed()
  }

  /** What has been pressed last in its place; itself as long as that is nothing. */
  get newest(): Press {
    return this.newer?.newest ?? this
  }
  /** The device has accepted a later press about the same already. */
  get isOvertaken(): boolean {
    return this.changedBy.some(({ newest }) => newest.result?.error === 0)
  }
}

/** The presses of each device, until the last of them is answered. */
const presses = new Map<string, Press[]>()

function add(deviceid: string, press: Press): void {
  const earlier = presses.get(deviceid) ?? []
  for (const one of earlier) one.giveWayTo(press)
  presses.set(deviceid, [...earlier, press])
}
function forgetAnswered(deviceid: string): void {
  if (presses.get(deviceid)?.every(({ result }) => result)) presses.delete(deviceid)
}

/** What was asked last under this name and isn't answered yet: the next press on a switch is the opposite of that. */
export const findAsked = ({ deviceid }: Pick<Device, 'deviceid'>, name: string): unknown =>
  presses
    .get(deviceid)
    ?.findLast(({ result, wishes }) => !result && wishes.has(name))
    ?.wishes.get(name)

/**
 * Cancels the waiting commands of this kind, then asks whether the new one may go out. The answer is also no if a newer one
 * has come meanwhile.
 */
export async function mayGoOut(thing: Device, about: string, ask: () => Promise<boolean>): Promise<boolean> {
  const press = new Press(thing, {}, { about })
  add(thing.deviceid, press)
  try {
    return (await ask()) && !press.newer
  } finally {
    press.end(WsErrors.ERROR_REPLACED)
    forgetAnswered(thing.deviceid)
  }
}

/**
 * Whether a device may get a command twice: if the cloud saves its params, they name a state, a position or a stop. A relay
 * that turns off by itself would press a gate's key twice.
 */
const mayRepeat = ({ thing, params }: { thing: Device; params: Params }): boolean =>
  isSavedByCloud(params) && !turnsOffByItself(thing)

export interface Order extends Meaning {
  /** Its caller needs the answer, so a newer command doesn't replace it. */
  isQuestion?: boolean
  /** It is sent to each member of a group, as a press of its own. */
  hasParts?: boolean
}
/** Whether it can neither replace another press nor be replaced. It isn't known what a ready-made Bluetooth frame sets. */
const isAlone = ({ about, isQuestion }: Order, params: Params): boolean =>
  !about && (isQuestion || 'advertiseData' in params)

const getCount = ({ result }: Press): number => Number((result as { seq?: unknown } | undefined)?.seq)

/**
 * An older press that is answered after a newer one may have been done after it, too: then the newest goes out once more.
 * Where the device counts what it does, that tells the order.
 */
async function sendNewestAgain(thing: Device, older: Press): Promise<void> {
  for (const newest of new Set(older.changedBy.map((press) => press.newest))) {
    if (newest.result?.error !== 0 || getCount(older) < getCount(newest)) continue
    const result = await newest.repeat?.()
    if (result?.error && result.error !== WsErrors.ERROR_REPLACED.error) operatorWorld.tellNotResponding([thing])
  }
}

/**
 * Sends a command. As long as it hasn't gone out, a newer one for the same keys of the device replaces it: `send` asks
 * `press.rest` what may go out. Ends as replaced when that is nothing, or when the device has obeyed a newer press.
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
  add(deviceid, press)
  const sending = send(press).then((result) => {
    press.end(result)
    forgetAnswered(deviceid)
    if (result.error === 0) void sendNewestAgain(thing, press)
    return result.error && press.newer ? WsErrors.ERROR_REPLACED : result
  })
  return Promise.race([sending, press.outdated.then(() => WsErrors.ERROR_REPLACED)])
}
