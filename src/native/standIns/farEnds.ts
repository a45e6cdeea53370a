import type { CameraLook } from './testPicture'

/** What the cameras at the other ends show, by the stream that they send. */
const looks = new Map<string, () => CameraLook>()
export const findFarEnd = (streamId: string): CameraLook | undefined => looks.get(streamId)?.()

export function showFarEnd(streamId: string, getLook: () => CameraLook): () => void {
  looks.set(streamId, getLook)
  return () => void looks.delete(streamId)
}

/** Loaded with the first viewing. */
export const joinAsCamera = async (token: string): Promise<void> => (await import('./cameraFarEnd')).join(token)
