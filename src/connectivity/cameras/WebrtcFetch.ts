import { WebRTCModule } from '../../native/cameras'
import { onNativeEvent } from '../../native/events'
import type { Request, WebrtcParser } from './WebrtcParser'

export type { MotionEvent, VideoMarks } from './WebrtcParser'

/** The single words that go over a camera's data channel. What a camera says may bring a value behind a colon. */
export const DataChannelCommand = {
  AUDIO_ON_REQ: 'AudioOnReq',
  AUDIO_OFF_REQ: 'AudioOffReq',
  TRACK_ON_REQ: 'TrackOnReq',
  TRACK_OFF_REQ: 'TrackOffReq',
  APP_VERSION_REQ: 'AppVersionReq',
  APP_VERSION_RESP: 'AppVersionResp',
  BATTERY_VALUE_UPDATE: 'BatteryValueUpdate',
  OFF_LINE: 'OffLine',
  FETCH_RECORD: 'FETCH_RECORD',
} as const

/** A picture is asked for a moment after the list that named it. */
const imagePause = 200
/** A file is given up when nothing more of it has come for so long. */
const patience = 10_000

/** One count for all cameras: the phone knows a file by it alone. */
let lastRequest = 0
const createRequest = <F extends object>(fields: (requestid: string) => F): F => fields(String(++lastRequest))

const asTexts = (fields: Record<string, string | number>) =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, String(value)]))

/** What can be asked of a camera while it is live. It ends with its data channel, and with it all that waits. */
export class WebrtcFetch {
  private readonly files = new Set<() => void>()

  constructor(
    readonly webrtcDataChannel: Pick<RTCDataChannel, 'send'>,
    readonly webrtcParser: WebrtcParser,
  ) {}
  getWebrtcParser(): WebrtcParser {
    return this.webrtcParser
  }
  close(): void {
    this.webrtcParser.close()
    for (const end of this.files) end()
  }

  private send<R extends object>(request: R): R {
    this.webrtcDataChannel.send(JSON.stringify(request))
    return request
  }
  /** The number comes first. */
  private ask(command: string, fields: Record<string, string | number>): Request {
    return this.send(createRequest((requestid) => ({ requestid, command, ...fields })))
  }

  /** The recordings before `from`. This and the next three answer 0 if the camera doesn't. */
  fetchMotionRecord = async ({ from, num }: { from: number; num: number }) =>
    this.webrtcParser.fetchMotionRecord(
      this.ask(DataChannelCommand.FETCH_RECORD, asTexts({ fromNowBefore: from, num })),
    )
  fetchPlayMotionRecord = async ({ from, last, num }: { from: number; last: number; num: number }) =>
    this.webrtcParser.fetchPlayMotionRecord(this.ask('PLAY_FETCH_RECORD', asTexts({ from, last, num })))
  fetchIPCVideoMark = async ({ startAt, endAt }: { startAt: number; endAt: number }) =>
    this.webrtcParser.fetchIPCVideoMark(this.ask('PLAY_FETCH_VIDEO_MARK', asTexts({ startAt, endAt })))
  /** Done when `error` is the text "0". */
  deleteMotionEvent = async (id: string | number) =>
    this.webrtcParser.deleteMotionEvent(this.ask('DELETE_EVENT', { motion_event_id: id }))
  /** These two answer "-1" if the camera doesn't. */
  checkMotionDetect = async () =>
    this.webrtcParser.parseCheckMotionDetect(
      this.send(createRequest((requestid) => ({ command: 'MOTION_SWITCH_QUERY', requestid }))),
    )
  updateMotionDetect = async (value: string | number) =>
    this.webrtcParser.parseUpdateMotionDetect(
      this.send(createRequest((requestid) => ({ command: 'MOTION_SWITCH_UPDATE', requestid, motion_detect: value }))),
    )

  /** True when the file is there. Fails when nothing more comes. */
  private awaitFile({ requestid }: { requestid: string }, target: string): Promise<boolean> {
    return new Promise<boolean>((done, fail) => {
      const end = (settle: () => void) => {
        clearTimeout(timer)
        stopHearing()
        this.files.delete(close)
        settle()
      }
      const close = () => end(() => fail(new Error('closed')))
      const wait = () => setTimeout(() => end(() => fail(new Error('timeout'))), patience)
      let timer = wait()
      const stopHearing = onNativeEvent('onFetchProgress', (event) => {
        if (event.requestid !== requestid) return
        clearTimeout(timer)
        timer = wait()
      })
      this.files.add(close)
      WebRTCModule.awaitFetch(requestid, target).then(
        (answer) => end(() => done(answer)),
        (error) => end(() => fail(error)),
      )
    })
  }
  fetchImage = async (imageId: string, filePath: string): Promise<boolean> => {
    await new Promise((done) => setTimeout(done, imagePause))
    const request = createRequest((requestid) => ({ command: 'FETCH_IMAGE', imageid: String(imageId), requestid }))
    return this.awaitFile(this.send(request), filePath)
  }
  fetchVideo = async (eventId: string | number, filePath: string): Promise<void> => {
    const request = createRequest((requestid) => ({
      command: 'FETCH_VIDEO',
      motion_event_id: String(eventId),
      requestid,
    }))
    if (!(await this.awaitFile(this.send(request), filePath))) throw new Error('no such recording')
  }
  /** Into the phone's photos. */
  fetchSnapShot = async (): Promise<boolean> =>
    this.awaitFile(
      this.send(createRequest((requestid) => ({ command: 'FETCH_SNAP_SHOT', requestid }))),
      String(Date.now()),
    )
}
