import { CameraVideoHttp, type CloudVideo } from '../../../connectivity/cameras/CameraVideoHttp'
import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import { readWhole } from '../../../connectivity/http/failure'
import { requestTimeout } from '../../../core/config/connectivity'
import type { Result } from '../../../core/result'
import { isRecord, toNumber, toRecord, toText } from '../../../core/util/outside'
import { files } from '../../../native/files'
import { pageSize, type Recording, type RecordSource } from './Recording'

/** A recording in the cloud. */
export interface CloudRecording extends Recording {
  /** Address of the still picture. */
  picture: string
  /** The cloud returns the address of the clip for this key. */
  key: string
}

/** Reads an entry of the cloud's list. Leaves it out without a valid time, which becomes part of a file's name. */
export function readVideo(raw: unknown): CloudRecording[] {
  if (!isRecord(raw)) return []
  const { id, date, title, screenshot, video, eventType } = raw as Partial<CloudVideo>
  const at = toNumber(date, Number.NaN)
  if (!toText(id) || !Number.isInteger(at)) return []
  return [
    {
      id: toText(id),
      at,
      title: toText(title),
      seconds: toNumber(video?.duration),
      kind: toNumber(eventType, 1),
      picture: toText(screenshot?.url),
      key: toText(video?.key),
    },
  ]
}

/** The list in the cloud's answer. Throws if there is none. */
const readList = async <T>(reply: Promise<Result<{ list: T[] }>>): Promise<T[]> =>
  readWhole(await reply, ({ list }) => Array.isArray(list)).list
/** Downloads a file. False without an address. */
async function download(url: string, path: string): Promise<boolean> {
  if (!url) return false
  await files.download({ url, path, stallTimeout: requestTimeout }).finished
  return true
}

/** A camera's recordings in the cloud. */
export const createCloudSource = (deviceid: string): RecordSource<CloudRecording> => ({
  async readPage(before, after) {
    const query = { deviceid, from: before, last: after, num: pageSize }
    return (await readList(CameraVideoHttp.getIPCVideoHistory(query))).flatMap(readVideo)
  },
  async readDays(startAt, endAt) {
    const marks = await readList(CameraVideoHttp.getIPCVideoMark({ deviceid, startAt, endAt }))
    return marks
      .map(toRecord)
      .filter((mark) => toNumber(mark['videoNum']) > 0)
      .map((mark) => toNumber(mark['startAt']))
  },
  savePicture: ({ picture }, file) => download(picture, file),
  async saveClip({ key }, file) {
    return download(readWhole(await CameraVideoHttp.getIPCVideoFile(key), ({ url }) => toText(url)).url, file)
  },
  async remove({ id }) {
    const reply = await deleteOrGone(() => CameraVideoHttp.deleteVideo(deviceid, id))
    if (reply.error !== 0) throw reply
    return true
  },
})
