import { LogUtil } from '../../core/log/LogUtil'

/** A message from the cloud's WebSocket: a record, or the text "pong". */
export type Message = any

/** Handles the messages that pass its `filter`, at most `hanldeTime` times. */
export class MsgHandler {
  /** How many more messages it may handle. */
  hanldeTime = Number.MAX_SAFE_INTEGER
  filter(_message: Message): boolean {
    return false
  }
  /** Acts on a message. This class only counts it. */
  handle(_message: Message): void {
    this.hanldeTime--
  }
}

const hasField = (message: Message, field: string): boolean =>
  typeof message === 'object' && message !== null && Object.hasOwn(message, field)

/** Handles the reply to one request. */
export class WsResponseHandler extends MsgHandler {
  override hanldeTime = 1
  readonly sequence: string
  constructor(
    private readonly handler: ((message: Message) => void) | undefined,
    sequence: string,
    /** The device that the request is for. Some replies name it instead of the request. */
    readonly deviceid?: string,
    /** Called with the reply if that comes after the time-out. */
    readonly onLate?: (message: Message) => void,
  ) {
    super()
    this.sequence = String(sequence)
  }
  isFor(message: Message): boolean {
    return hasField(message, 'sequence') && message.sequence === this.sequence
  }
  /** Whether the message may be the reply: some replies name the device and not the request, see `pickWaiter`. */
  override filter(message: Message): boolean {
    return !hasField(message, 'action') && (this.isFor(message) || hasField(message, 'd_seq'))
  }
  override handle(message: Message): void {
    if (this.hanldeTime < 1) return
    super.handle(message)
    if (message.error) LogUtil.info(`WsResponseHandler ${this.sequence} error ${message.error}`)
    this.handler?.(message)
  }
}

/**
 * Finds the request that a reply belongs to: the one that it names, else one for the same device, else the oldest.
 * `overdue`: requests whose time-out is over.
 */
export function pickWaiter(
  waiting: WsResponseHandler[],
  overdue: WsResponseHandler[],
  message: Message,
): WsResponseHandler | undefined {
  const all = [...waiting, ...overdue]
  return (
    all.find((handler) => handler.isFor(message)) ??
    all.find(({ deviceid }) => deviceid !== undefined && deviceid === message.deviceid) ??
    waiting[0]
  )
}
