import { nativeModule } from './registry'
import type { Done } from './types'

export interface PickedFile {
  uri: string
  fileName: string
  /** MIME type. */
  type: string
  fileSize: number
}
/** The phone's gallery. `uri` is a local clip. On iOS the operations take no name. */
export interface MediaModule {
  /** Saves one frame of the clip to the gallery; `position` is in milliseconds. */
  videoShotScreen(
    ...args: [uri: string, name: string, position: number] | [uri: string, position: number]
  ): Promise<Done>
  /** Saves the clip to the gallery. */
  addVideoToAlbum(uri: string, name?: string): Promise<Done>
  /** The files that the user has chosen; an empty list after "Cancel". */
  pickFiles(options: { kind: 'photo' | 'video' | 'mixed'; limit: number }): Promise<PickedFile[]>
}
export const MediaModule = nativeModule<MediaModule>('MediaModule')

/** Picks a colour with the phone's camera. */
export interface CameraFocusModule {
  /** The colour that the camera is pointed at, 0 to 255 each. Needs the camera permission. */
  launchCamera(text: ''): Promise<{ colorR: number; colorG: number; colorB: number }>
}
export const CameraFocusModule = nativeModule<CameraFocusModule>('CameraFocusModule')

/** Chooses between loudspeaker and earpiece. iOS only; Android has `AndroidReactModule.setAudioManager`. */
export interface AudioSessionModule {
  setOutputAudioPort(loudspeaker: boolean): void
}
export const AudioSessionModule = nativeModule<AudioSessionModule>('AudioSessionModule')

/** The microphone: its level as onNoiseLevel, or its samples as onPcmSamples. */
export interface AudioRecordModule {
  /** Starts the `onNoiseLevel` events, until `stopGetNoiseLevel`. */
  getNoiseLevel(): void
  stopGetNoiseLevel(): void
  /** One channel of 16 bits at 44,100 samples a second: lamps that play to music rely on this rate. */
  startPcm(): Promise<Done>
  stopPcm(): void
}
export const AudioRecordModule = nativeModule<AudioRecordModule>('AudioRecordModule')

export interface MediaEvents {
  /** In dB. */
  onNoiseLevel: number
  /** The next samples, each from -32,768 to 32,767. */
  onPcmSamples: number[]
}
