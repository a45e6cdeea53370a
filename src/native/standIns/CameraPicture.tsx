/*
 * Draws a simulated camera on a canvas. The drawing starts when the component mounts and ends when
 * it unmounts; later looks reach it through a ref, without a restart. In between, the picture is
 * listed in `onScreen`.
 */
import { useEffect, useRef } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { onScreen } from './shownCameras'
import { type CameraLook, describeLook, runTestPicture } from './testPicture'

/** The test picture that a simulated camera shows. */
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
      // Looked up by identity at this moment, as its index may have shifted since the push.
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
