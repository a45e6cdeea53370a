import type { CameraLook } from './testPicture'

// The simulated cameras that send a picture to this page.

/** What each simulated camera shows, by the id of its stream. */
const looks = new Map<string, () => CameraLook>()
/** What the camera with this stream shows now. */
export const findStreamLook = (streamId: string): CameraLook | undefined => looks.get(streamId)?.()

/** Adds a camera. Returns a function that removes it. */
export function addFarEnd(streamId: string, getLook: () => CameraLook): () => void {
  looks.set(streamId, getLook)
  return () => void looks.delete(streamId)
}

/** Lets the simulated camera answer a viewer. Its code is loaded with the first one. */
export const joinAsCamera = async (token: string): Promise<void> => (await import('./cameraFarEnd')).startCamera(token)
