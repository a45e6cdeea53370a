import { useEffect, useRef } from 'react'
import { DeviceEventEmitter, type StyleProp, View, type ViewStyle } from 'react-native'
import { type CameraLook, describeLook, runTestPicture } from './testPicture'

const onScreen: { canvas: HTMLCanvasElement; getLook(): CameraLook }[] = []
/** The picture that the user looks at: snapshots and clips are made of it. */
export const findPicture = () => onScreen.findLast(({ getLook }) => getLook().isPlaying) ?? onScreen.at(-1)

/** Stands where a camera's picture would be. */
export function CameraPicture({ look, style }: { look: CameraLook; style?: StyleProp<ViewStyle> }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const latest = useRef(look)
  useEffect(() => void (latest.current = look))
  useEffect(() => {
    const picture = { canvas: canvas.current!, getLook: () => latest.current }
    onScreen.push(picture)
    const stop = runTestPicture(picture.canvas, picture.getLook)
    return () => {
      stop()
      onScreen.splice(onScreen.indexOf(picture), 1)
    }
  }, [])
  return (
    <View
      accessibilityRole="image"
      accessibilityLabel={describeLook(look)}
      style={[{ flex: 1, backgroundColor: '#101317' }, style]}
    >
      <canvas ref={canvas} style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }} />
    </View>
  )
}

const stopped = 'cameraStopped'
/** This phone shows the camera no longer; others may. */
export const tellStopped = (did: string): void => DeviceEventEmitter.emit(stopped, did)

/** Calls `show` with the look of a camera whenever the simulator tells it. */
export function onLook(did: string, show: (look: CameraLook) => void): () => void {
  let last: CameraLook = { name: '', isPlaying: false }
  const take = (look: CameraLook) => show((last = look))
  const subscriptions = [
    DeviceEventEmitter.addListener('cameraPicture', ({ did: own, ...look }: CameraLook & { did: string }) => {
      if (own === did) take({ ...look, isPlaying: look.isPlaying || last.isPlaying })
    }),
    DeviceEventEmitter.addListener(stopped, (own: string) => own === did && take({ ...last, isPlaying: false })),
  ]
  return () => subscriptions.forEach((subscription) => subscription.remove())
}
