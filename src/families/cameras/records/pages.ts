import { page } from '../../../core/module'
import type { TfRecord } from '../../../native/cameras'
import type { Thing } from '../../../things/model/Thing'
import type { CloudRecording } from './cloudSource'
import type { PhoneRecording } from './phoneSource'

/** Params of a page with a camera's recordings by day, one of them in a player. */
export interface HistoryParams<R> {
  deviceEntity: Thing
  currentVideoItem?: R
  /** The recordings of the same day, the newest first. */
  sourceArray?: readonly R[]
  /** Called when a recording was deleted. */
  updateSourceArray?(id: string): void
}

declare module '../../../core/module' {
  interface Routes {
    /** A camera's recordings in the cloud, on its card and on this phone. */
    CameraVideoPlayBackScreen: { thing: Thing }
    /** Plays the recordings in the cloud, day by day. */
    CameraVideoPlayerScreen: HistoryParams<CloudRecording>
    /** Lists the recordings of an old phone that serves as a camera; the next page plays them. */
    PhoneCameraRecordListScreen: { thing: Thing }
    PhoneCameraVideoPlayerScreen: HistoryParams<PhoneRecording>
    IOTCameraRecordListScreen: { did: string }
    IOTCameraRecordScreen: {
      did: string
      record: TfRecord
      /** Its position in the list. */
      index: number
      recordListSize: number
      getRecord(place: number): TfRecord | undefined
    }
    /** Plays any clip in the whole page. `uri`: an address, or a file of this phone. */
    VideoPlayerScreen: { uri: string; title?: string }
  }
}

const players = () => import('./playerPages')

/** Pages for lists of recordings, and players. */
export const recordPages = {
  CameraVideoPlayBackScreen: () => import('./CameraVideoPlayBackScreen'),
  CameraVideoPlayerScreen: page(players, 'CameraVideoPlayerScreen'),
  PhoneCameraRecordListScreen: () => import('./PhoneCameraRecordListScreen'),
  PhoneCameraVideoPlayerScreen: page(players, 'PhoneCameraVideoPlayerScreen'),
  IOTCameraRecordListScreen: () => import('./IOTCameraRecordListScreen'),
  IOTCameraRecordScreen: () => import('./IOTCameraRecordScreen'),
  VideoPlayerScreen: () => import('./VideoPlayerScreen'),
}
