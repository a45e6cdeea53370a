import type { CameraLook } from './testPicture'

// The simulated cameras that send a picture to this page.
/** What each of them shows, by the id of its stream. */
const looks = new Map<string, () => CameraLook>()
export const findFarEnd = (streamId: string): CameraLook | undefined => looks.get(streamId)?.()

export function showFarEnd(streamId: string, getLook: () => CameraLook): () => void {
  looks.set(streamId, getLook)
  return () => void looks.delete(streamId)
}

/** Loaded with the first viewing. */
export const joinAsCamera = async (token: string): Promise<void> => (await import('./cameraFarEnd')).join(token)
