import { WebRTCModule } from '../../native/cameras'
import { onNativeEvent } from '../../native/events'
import type { Request, WebrtcParser } from './WebrtcParser'

export type { MotionEvent, VideoMarks } from './WebrtcParser'

/** Plain-text messages on a camera's data channel. Those of the camera may have a value after a colon. */
export const DataChannelCommand = {
  AUDIO_ON_REQ: 'AudioOnReq', // the user wants to hear the camera
  AUDIO_OFF_REQ: 'AudioOffReq',
  TRACK_ON_REQ: 'TrackOnReq', // the user talks to the camera
  TRACK_OFF_REQ: 'TrackOffReq',
  APP_VERSION_REQ: 'AppVersionReq', // asks whether the camera can turn
  APP_VERSION_RESP: 'AppVersionResp', // its answer: "0" if it can
  BATTERY_VALUE_UPDATE: 'BatteryValueUpdate', // the charge of its battery, in percent
  OFF_LINE: 'OffLine', // the user has closed the picture
  FETCH_RECORD: 'FETCH_RECORD', // the command of a request for recordings
} as const

/** Pause before a picture is requested, after the list that names it. */
const imagePause = 200
/** A transfer fails when no more data has come for this long. */
const stallTimeout = 10_000

/** Number of the last request. One count for all cameras, as the phone identifies files by it. */
let lastRequest = 0
const getNextId = (): string => String(++lastRequest)

const asTexts = (fields: Record<string, string | number>) =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, String(value)]))

/** Requests to a camera over its data channel, while its live picture is open. */
export class WebrtcFetch {
  /** Functions that end the running file transfers. */
  private readonly transfers = new Set<() => void>()

  constructor(
    readonly webrtcDataChannel: Pick<RTCDataChannel, 'send'>,
    readonly webrtcParser: WebrtcParser,
  ) {}
  getWebrtcParser(): WebrtcParser {
    return this.webrtcParser
  }
  close(): void {
    this.webrtcParser.close()
    for (const end of this.transfers) end()
  }

  private send<R extends object>(request: R): R {
    this.webrtcDataChannel.send(JSON.stringify(request))
    return request
  }
  /** Sends a command. Cameras expect `requestid` as the first field. */
  private ask(command: string, fields: Record<string, string | number>): Request {
    return this.send({ requestid: getNextId(), command, ...fields })
  }

  // The next four resolve with 0 if the camera doesn't answer.

  /** The last `num` recordings before `from`. */
  fetchMotionRecord = async ({ from, num }: { from: number; num: number }) =>
    this.webrtcParser.fetchMotionRecord(
      this.ask(DataChannelCommand.FETCH_RECORD, asTexts({ fromNowBefore: from, num })),
    )
  /** The recordings between `from` and `last`. */
  fetchPlayMotionRecord = async ({ from, last, num }: { from: number; last: number; num: number }) =>
    this.webrtcParser.fetchPlayMotionRecord(this.ask('PLAY_FETCH_RECORD', asTexts({ from, last, num })))
  /** How many recordings each day has. */
  fetchIPCVideoMark = async ({ startAt, endAt }: { startAt: number; endAt: number }) =>
    this.webrtcParser.fetchIPCVideoMark(this.ask('PLAY_FETCH_VIDEO_MARK', asTexts({ startAt, endAt })))
  /** Deletes a recording. Done when `error` in the answer is the text "0". */
  deleteMotionEvent = async (id: string | number) =>
    this.webrtcParser.deleteMotionEvent(this.ask('DELETE_EVENT', { motion_event_id: id }))
  /** Asks whether the camera records movements. "-1" if it doesn't answer. */
  checkMotionDetect = async () =>
    this.webrtcParser.parseCheckMotionDetect(this.send({ command: 'MOTION_SWITCH_QUERY', requestid: getNextId() }))
  /** Sets whether the camera records movements. "-1" if it doesn't answer. */
  updateMotionDetect = async (value: string | number) =>
    this.webrtcParser.parseUpdateMotionDetect(
      this.send({ command: 'MOTION_SWITCH_UPDATE', requestid: getNextId(), motion_detect: value }),
    )

  /** Waits for a file that the camera sends; true if the camera has it. Fails when the transfer stops. */
  private async awaitFile({ requestid }: { requestid: string }, target: string): Promise<boolean> {
    let stop!: (reason: Error) => void
    const stopped = new Promise<never>((_, fail) => (stop = fail))
    const close = () => stop(new Error('closed'))
    let timer: ReturnType<typeof setTimeout> | undefined
    const waitForMore = () => {
      clearTimeout(timer)
      timer = setTimeout(() => stop(new Error('timeout')), stallTimeout)
    }
    const stopListening = onNativeEvent('onFetchProgress', (event) => {
      if (event.requestid === requestid) waitForMore()
    })
    this.transfers.add(close)
    waitForMore()
    try {
      return await Promise.race([WebRTCModule.awaitFetch(requestid, target), stopped])
    } finally {
      clearTimeout(timer)
      stopListening()
      this.transfers.delete(close)
    }
  }
  /** Saves the picture of a recording at a path of the phone. False if the camera doesn't have it. */
  fetchImage = async (imageId: string, filePath: string): Promise<boolean> => {
    await new Promise((done) => setTimeout(done, imagePause))
    const request = this.send({ command: 'FETCH_IMAGE', imageid: String(imageId), requestid: getNextId() })
    return this.awaitFile(request, filePath)
  }
  /** Saves a recording at a path of the phone. Fails if the camera doesn't have it. */
  fetchVideo = async (eventId: string | number, filePath: string): Promise<void> => {
    const request = this.send({ command: 'FETCH_VIDEO', motion_event_id: String(eventId), requestid: getNextId() })
    if (!(await this.awaitFile(request, filePath))) throw new Error('no such recording')
  }
  /** Saves a photo of the live picture among the phone's photos. */
  fetchSnapShot = async (): Promise<boolean> =>
    this.awaitFile(this.send({ command: 'FETCH_SNAP_SHOT', requestid: getNextId() }), String(Date.now()))
}
