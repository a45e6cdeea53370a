import type { Result } from '../../core/result'
import { isRecord } from '../../core/util/outside'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { followState, holds } from './awaitedCommands'
import { goesBack } from './goesBack'
import { operatorWorld } from './operatorWorld'

// Who sees nothing happen presses again, or something else. Roads differ in speed, so that an older press could reach the
// device after the newest one. Therefore each command asks its press whether it may still go out.

/** What a press means, where its params alone don't tell. */
export interface Meaning {
  /** One word for params or frames that are about the same thing, such as "move": the newer press replaces the older. */
  about?: string
  /** Each press counts, as with "louder": only a different one replaces it. */
  isStep?: boolean
}

interface Channel {
  outlet: number
}
const isChannels = (value: unknown): value is Channel[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => isRecord(one) && 'outlet' in one)
const nameChannel = (key: string, { outlet }: Channel): string => `${key} ${outlet}`
const motion = 'motion'

const isSame = (one: unknown, other: unknown): boolean => holds(one, other) && holds(other, one)

/** Somebody's wish, from the moment in which it was pressed. */
export class Press {
  readonly since = Date.now()
  /** How it has ended; nothing while it is on its way. */
  result?: Result
  /** The next one that has taken its place. */
  newer?: Press
  /** Those before it that were unanswered when it came: the device may still do them after it. */
  readonly older: Press[] = []
  private readonly asked: Params
  /** It may no longer go out. */
  readonly replaced: Promise<void>
  /** The device has done what was pressed later: who still waits for this one needn't any more. */
  readonly outdated: Promise<void>
  readonly obeyed: Promise<void>
  private tellReplaced!: () => void
  private tellObeyed!: () => void

  constructor(
    private readonly thing: Device,
    /** What of it may still go out: less when a newer press is about one of its channels, nothing once it is replaced. */
    public rest: Params | undefined,
    private readonly meaning: Meaning = {},
    /** Tells the device once more, where that does no harm. */
    readonly repeat?: () => Promise<Result>,
  ) {
    this.asked = rest ?? {}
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
  giveWay(newer: Press): void {
    const { about, isStep } = this.meaning
    const next = newer.wishes
    const isLost = ([name, value]: [string, unknown]): boolean =>
      next.has(name) && ((about !== undefined && !isStep) || !isSame(value, next.get(name)))
    const lost = [...this.wishes].filter(isLost).map(([name]) => name)
    if (!lost.length) return
    this.rest = about ? undefined : this.without(lost)
    if (this.rest) return
    this.newer = newer
    newer.older.push(...[...this.older, this].filter(({ result, repeat }) => !result && repeat))
    this.tellReplaced()
  }
  end(result: Result): void {
    this.result = result
    if (result.error === 0) this.tellObeyed()
  }

  /** What has been asked after it in its place; itself as long as that is nothing. */
  get newest(): Press {
    return this.newer?.newest ?? this
  }
  get isOutdated(): boolean {
    return Boolean(this.newer) && this.newest.result?.error === 0
  }
  /** Whether the device is as an older one wanted it; nothing where that isn't told. What moves also stops by itself. */
  isUndoneBy(state: Params): boolean | undefined {
    const keys = Object.keys(this.asked)
    if (!keys.some((key) => key in state) || keys.some((key) => this.isMotion(key))) return undefined
    return !holds(this.asked, state) && this.older.some(({ asked }) => holds(asked, state))
  }
}

const presses = new Map<string, Press[]>()
/** Nothing is on its way for longer. */
const longest = 120_000

function enlist(deviceid: string, press: Press): void {
  const earlier = presses.get(deviceid) ?? []
  for (const one of earlier) one.giveWay(press)
  const isOpen = ({ rest, since }: Press) => rest && press.since - since < longest
  presses.set(deviceid, [...earlier.filter(isOpen), press])
}

/** What was asked last under this name and isn't answered yet: the next press on a switch is the opposite of that. */
export const findAsked = ({ deviceid }: Pick<Device, 'deviceid'>, name: string): unknown =>
  presses
    .get(deviceid)
    ?.findLast(({ result, wishes }) => !result && wishes.has(name))
    ?.wishes.get(name)

/**
 * For whoever has to find something out before a command can go: takes back what still waits under this word, and tells
 * later whether it still counts itself.
 */
export function claim(thing: Device, about: string): () => boolean {
  const press = new Press(thing, {}, { about })
  enlist(thing.deviceid, press)
  return () => !press.newer
}

const getCount = ({ result }: Press): number => Number((result as { seq?: unknown } | undefined)?.seq)
/** An older press was quicker to go out and slower to arrive: the device hears once more what was pressed last. */
async function insist(thing: Device, { repeat }: Press): Promise<void> {
  const result = await repeat?.()
  if (result?.error && result.error !== WsErrors.ERROR_REPLACED.error) operatorWorld.tellUnmoved([thing])
}

/** By then whatever was sent before has arrived: a later change is somebody else's. */
const aftermath = 5000
/** Reports come in quick succession: the last one counts. */
const calm = 1000

/** Where answers get lost or overtake each other, only the device's state tells that it has done an older press last. */
function watchOlder(thing: Device, deviceid: string, press: Press): void {
  if (!press.repeat || !press.older.length) return
  let timer: ReturnType<typeof setTimeout> | undefined
  const check = () => {
    if (press.newer || Date.now() - press.since > aftermath) return stop()
    if (!press.result) return void (timer = setTimeout(check, calm))
    stop()
    if (press.result.error === 0) void insist(thing, press)
  }
  const stop = followState(deviceid, (state, at) => {
    const isUndone = at < press.since ? undefined : press.isUndoneBy(state)
    if (isUndone !== undefined) clearTimeout(timer)
    if (isUndone) timer = setTimeout(check, calm)
  })
  setTimeout(stop, aftermath)
}

export interface Order extends Meaning {
  /** It says how the device shall be, so that hearing it twice does no harm. */
  isState?: boolean
  /** Its sender wants the answer, whatever has been asked since. */
  isQuestion?: boolean
}
/** Frames for the air say nothing of what they are about. */
const isAlone = ({ about, isQuestion }: Order, params: Params): boolean =>
  !about && (isQuestion || 'advertiseData' in params)

/**
 * Sends what somebody has pressed. `send` goes from road to road; before each, and after whatever it waits for, it asks
 * `press.rest` what may still go out. Ends as replaced when that is nothing, or when the device has obeyed a newer press.
 */
export async function giveWord(
  thing: Device,
  params: Params,
  order: Order,
  send: (press: Press) => Promise<Result>,
): Promise<Result> {
  if (isAlone(order, params)) return send(new Press(thing, params))
  const repeat = () => giveWord(thing, params, order, send)
  const canRepeat = order.isState && !order.isQuestion && !order.about && !order.isStep && !goesBack(thing)
  const press = new Press(thing, params, order, canRepeat ? repeat : undefined)
  const deviceid = params['subDevId'] || thing.deviceid
  enlist(deviceid, press)
  watchOlder(thing, deviceid, press)
  const sending = send(press).then((result) => {
    const isLate = result.error === 0 && press.isOutdated
    press.end(result)
    if (isLate && !(getCount(press) < getCount(press.newest))) void insist(thing, press.newest)
    return result.error && press.newer ? WsErrors.ERROR_REPLACED : result
  })
  return Promise.race([sending, press.outdated.then(() => WsErrors.ERROR_REPLACED)])
}
