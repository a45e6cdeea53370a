import type { Result } from '../../core/result'
import { request, send } from '../http/request'

/** A camera's recording in the cloud; times are in ms. `getIPCVideoFile` gets the clip by `video.key`. */
export interface CloudVideo {
  id: string
  date: number
  title?: string
  screenshot?: { url?: string }
  video?: { duration?: number; key?: string }
  /** 1 a person, 5 an event. */
  eventType?: number
}
interface Period {
  deviceid: string
  startAt: number
  endAt: number
}
interface Page {
  deviceid: string
  /** Recordings before this time … */
  from: number
  /** … and from this one on. Without it there is no lower limit. */
  last?: number
  num: number
}

const requests = {
  history: request<Page, { list: unknown[] }>({ method: 'GET', path: 'IOT_IPC_VIDEO_HISTORY', bare: true }),
  mark: request<Period, { list: unknown[] }>({ method: 'GET', path: 'IOT_IPC_VIDEO_MARK', bare: true }),
  file: request<{ key: string }, { url: string }>({ method: 'GET', path: 'IOT_IPC_VIDEO_FILE', bare: true }),
  devices: request<object>({ method: 'GET', path: 'GET_USER_DEVICE_BY_LABEL', bare: true }),
  remove: request<{ deviceid: string; id: string }>({
    method: 'DELETE',
    path: 'IOT_IPC_VIDEO_FILE_DELETE',
    bare: true,
  }),
}

/** Cameras' recordings in the cloud. */
export const CameraVideoHttp = {
  /** At most `num` recordings of a period. */
  getIPCVideoHistory: ({ deviceid, from, last, num }: Page) => send(requests.history, { deviceid, from, last, num }),
  /** How many recordings each day has. A day is named by the time of its beginning. */
  getIPCVideoMark: (period: Period) => send(requests.mark, period),
  /** The address of a recording's clip, by its `video.key`. */
  getIPCVideoFile: (key: string): Promise<Result<{ url: string }>> => send(requests.file, { key }),
  /** The user's devices with this label, such as those that save recordings in the cloud. */
  getCloudeSaveUserDevices: (label: object) => send(requests.devices, label),
  deleteVideo: (deviceid: string, id: string) => send(requests.remove, { deviceid, id }),
}
