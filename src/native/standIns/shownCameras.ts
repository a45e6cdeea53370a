import { DeviceEventEmitter } from 'react-native'
import type { CameraLook } from './testPicture'

/** The camera pictures that are drawn now. */
export const onScreen: { canvas: HTMLCanvasElement; getLook(): CameraLook }[] = []
/** The picture that the user looks at: snapshots and clips are made of it. */
export const findPicture = () => onScreen.findLast(({ getLook }) => getLook().isPlaying) ?? onScreen.at(-1)

const stoppedEvent = 'cameraStopped'
/** Turns a camera's test picture dark. Call it when the app stops the live picture. */
export const tellStopped = (did: string): void => DeviceEventEmitter.emit(stoppedEvent, did)

/** Calls `show` whenever the picture of this camera changes. Returns a function that stops this. */
export function onLook(did: string, show: (look: CameraLook) => void): () => void {
  let last: CameraLook = { name: '', isPlaying: false }
  const update = (look: CameraLook) => show((last = look))
  const subscriptions = [
    DeviceEventEmitter.addListener('cameraPicture', ({ did: own, ...look }: CameraLook & { did: string }) => {
      if (own === did) update({ ...look, isPlaying: look.isPlaying || last.isPlaying })
    }),
    DeviceEventEmitter.addListener(stoppedEvent, (own: string) => own === did && update({ ...last, isPlaying: false })),
  ]
  return () => subscriptions.forEach((subscription) => subscription.remove())
}
