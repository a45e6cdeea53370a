import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { isRecord, toList, toNumber, toText } from '../../core/util/outside'

const tag = 'WebrtcParser '
const answerTimeout = 10_000

type Fields = Record<string, any>
export interface Request extends Fields {
  requestid: string
  command: string
}
interface Pending extends Request {
  promize?: { resolve(answer: unknown): void; reject(error: Error): void }
  /** Whether the answer has arrived. */
  ok?: boolean
}

/** One recording on a camera. */
export interface MotionEvent {
  id: string | number
  /** `start` and `end` in ms since 1970. */
  start: number
  end: number
  imageId: string
  videoUrl: string
}
/** On which days a camera has recorded. */
export interface VideoMarks {
  /** 0: done. */
  error: number
  /** How many recordings each day has. */
  marks: { timeStamp: number; videoNum: number }[]
}

/** Reads a recording. Ignores one whose times aren't whole numbers, as they become parts of file paths. */
function readEvent(record: unknown): MotionEvent[] {
  if (!isRecord(record)) return []
  const { id, imageId, videoUrl } = record
  const [start, end] = [toNumber(record['start'], Number.NaN), toNumber(record['end'], Number.NaN)]
  if (!Number.isInteger(start) || !Number.isInteger(end) || !toText(id)) return []
  return [{ id, start, end, imageId: toText(imageId), videoUrl: toText(videoUrl) }]
}
const readEvents = ({ list }: Fields): MotionEvent[] => toList<unknown>(list).flatMap(readEvent)

/** Gives a camera's answers to the requests that wait for them, by their `requestid`. */
class JsonParser {
  private readonly waiting = new Map<string, Pending>()
  /** Gets messages that answer no request. */
  other?: (message: Fields) => void

  /** Whether a message looks like JSON. */
  check(text: unknown): boolean {
    return typeof text === 'string' && text.startsWith('{')
  }
  /** Passes an answer to its request, and any other message to `other`. */
  parse(text: string): void {
    const answer = JSON.parse(text) as Fields
    const pending = this.waiting.get(String(answer['requestid']))
    if (!pending) return this.other?.(answer)
    this.waiting.delete(pending.requestid)
    pending.ok = true
    pending.promize?.resolve(answer)
  }
  /** Notes a request that waits for its answer. */
  req(request: Pending): void {
    this.waiting.set(request.requestid, request)
  }
  forget({ requestid }: Pending): void {
    this.waiting.delete(requestid)
  }
  /** Lets all waiting requests fail. */
  clear(): void {
    for (const { promize } of this.waiting.values()) promize?.reject(new Error('closed'))
    this.waiting.clear()
  }
}

/** Reads the JSON messages on a camera's data channel. */
export class WebrtcParser {
  readonly mJsonParser = new JsonParser()

  readonly onmessage = ({ data }: { data: unknown }): void => {
    try {
      if (this.mJsonParser.check(data)) this.mJsonParser.parse(data as string)
      else LogUtil.error(tag, 'unknown message')
    } catch (error) {
      LogUtil.error(tag, 'unreadable message ', nameFailure(error))
    }
  }
  /** Sets the function that receives messages which answer no request. */
  setDefalutJsonOnmessage(handler: (message: Fields) => void): void {
    this.mJsonParser.other = handler
  }
  /** Ends all waiting requests, as the channel is closed. */
  close(): void {
    this.mJsonParser.clear()
  }

  /** Waits for the answer to a request. Resolves with `none` if it doesn't come in time. */
  private wait<T, None>(request: Request, none: None, read: (answer: Fields) => T): Promise<T | None> {
    const pending: Pending = request
    return new Promise((done) => {
      const end = () => {
        clearTimeout(timer)
        this.mJsonParser.forget(pending)
        done(none)
      }
      const timer = setTimeout(end, answerTimeout)
      pending.promize = {
        resolve(answer) {
          clearTimeout(timer)
          done(read(answer as Fields))
        },
        reject: end,
      }
      this.mJsonParser.req(pending)
    })
  }
  /**
   * Each of these waits for the camera's answer to the request of the same name in `WebrtcFetch`, and resolves with 0 or
   * "-1" if none comes in time.
   */
  fetchMotionRecord = (request: Request) => this.wait(request, 0 as const, readEvents)
  fetchPlayMotionRecord = (request: Request) => this.wait(request, 0 as const, readEvents)
  fetchIPCVideoMark = (request: Request) => this.wait(request, 0 as const, (answer) => answer as VideoMarks)
  deleteMotionEvent = (request: Request) => this.wait(request, 0 as const, (answer) => answer as { error: string })
  parseCheckMotionDetect = (request: Request) => this.wait(request, '-1' as const, (answer) => answer)
  parseUpdateMotionDetect = (request: Request) => this.wait(request, '-1' as const, (answer) => answer)
}
