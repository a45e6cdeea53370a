import type { Result } from '../../core/result'
import { request, send } from '../http/request'

/** What the cloud has kept of a camera's picture; all times in ms. `video.key` opens the clip. */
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
  /** Those before this moment … */
  from: number
  /** … and not before this one. Without it the page is filled with older ones. */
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
  getIPCVideoHistory: ({ deviceid, from, last, num }: Page) => send(requests.history, { deviceid, from, last, num }),
  /** How many each day has, by the midnight with which it begins. */
  getIPCVideoMark: (period: Period) => send(requests.mark, period),
  getIPCVideoFile: (key: string): Promise<Result<{ url: string }>> => send(requests.file, { key }),
  /** The user's devices that bear a label. */
  getCloudeSaveUserDevices: (label: object) => send(requests.devices, label),
  deleteVideo: (deviceid: string, id: string) => send(requests.remove, { deviceid, id }),
}
