import { fileStandIn } from './files'
import { createMicrophone } from './media'
import { findPicture } from './shownCameras'
import { simulated } from './simulator'

/** The simulated phone's photos. Both operations reject while the phone is set to be full. */
const gallery = simulated('Gallery') as { save(entry: object): Promise<void>; findRoom(): Promise<void> }

/** A small copy of the picture, as a data address. */
function shrink(canvas: HTMLCanvasElement): string {
  const small = Object.assign(document.createElement('canvas'), { width: 160, height: 90 })
  small.getContext('2d')!.drawImage(canvas, 0, 0, 160, 90)
  return small.toDataURL('image/jpeg', 0.7)
}

/** Saves the camera picture on screen among the phone's photos. */
export async function savePhoto(): Promise<void> {
  const found = findPicture()
  if (!found) throw new Error('No camera is on screen')
  const { canvas, getLook } = found
  const size = canvas.toDataURL('image/jpeg', 0.85).length
  await gallery.save({ kind: 'photo', name: getLook().name, size, picture: shrink(canvas) })
}

const clipType = 'video/mp4'
const toBase64 = (clip: Blob): Promise<string> =>
  new Promise((done, fail) => {
    const reader = new FileReader()
    reader.onload = () => done((reader.result as string).replace(/^.*?,/, ''))
    reader.onerror = () => fail(reader.error)
    reader.readAsDataURL(clip)
  })

let recorder: { stop(): Promise<string> } | undefined
/** Records the camera picture on screen until `stopClip`. */
export async function startClip(): Promise<void> {
  await gallery.findRoom()
  const found = findPicture()
  if (!found) throw new Error('No camera is on screen')
  const { canvas, getLook } = found
  const [{ name }, picture, begin] = [getLook(), shrink(canvas), Date.now()]
  const film = new MediaRecorder(canvas.captureStream(20), {
    videoBitsPerSecond: 300_000,
    ...(MediaRecorder.isTypeSupported(clipType) && { mimeType: clipType }),
  })
  const parts: Blob[] = []
  film.ondataavailable = ({ data }) => void parts.push(data)
  film.start()
  recorder = {
    async stop() {
      await new Promise<unknown>((done) => {
        film.onstop = done
        film.stop()
      })
      const seconds = Math.round((Date.now() - begin) / 1000)
      const clip = new Blob(parts, { type: clipType })
      const folder = `${fileStandIn.getDocumentPath()}/clips`
      await fileStandIn.makeFolder(folder)
      const path = `${folder}/${begin}.mp4`
      await fileStandIn.writeBase64(path, await toBase64(clip))
      await gallery.save({ kind: 'clip', name, seconds, size: clip.size, picture })
      return path
    },
  }
}
/** Ends the recording. Returns the path of its file. */
export async function stopClip(): Promise<string> {
  const running = recorder
  recorder = undefined
  if (!running) throw new Error('Nothing is recorded')
  return running.stop()
}

/** The microphone while the user talks to a simulated camera, which ignores the sound. */
const voice = createMicrophone(
  () => 1000,
  () => undefined,
)
/** Opens the microphone to talk to a camera. Works without one, too; the camera then hears silence. */
export const startVoice = (): Promise<void> =>
  voice.start().catch((error: Error) => {
    if (error.name !== 'NotFoundError') throw error
  })
export const stopVoice = (): void => voice.stop()

let tone: AudioContext | undefined
/** Plays the sound of a simulated camera: a soft tone. */
export function startTone(): void {
  stopTone()
  tone = new AudioContext()
  const volume = new GainNode(tone, { gain: 0.03 })
  const source = new OscillatorNode(tone, { frequency: 330 })
  source.connect(volume).connect(tone.destination)
  source.start()
}
export function stopTone(): void {
  void tone?.close()
  tone = undefined
}
