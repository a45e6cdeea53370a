import { clipStandIn } from './clips'
import { emitNative } from './emit'
import { tellLoudspeaker } from './sound'
import type { AudioRecordModule, CameraFocusModule, MediaModule, PickedFile } from '../media'

/** How many samples are read at a time. */
const windowSize = 1024
type Use = (samples: Float32Array<ArrayBuffer>) => void

/**
 * Reads the browser's microphone until it is stopped, and passes each window of samples to `use`. `milliseconds`: the time
 * from one window to the next, at this number of samples a second.
 */
export function createMicrophone(milliseconds: (rate: number) => number, use: Use) {
  let stop: (() => void) | undefined
  let wanted = false
  return {
    async start(): Promise<void> {
      if (wanted) return
      wanted = true
      const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
      const context = new AudioContext()
      const analyser = new AnalyserNode(context, { fftSize: windowSize })
      context.createMediaStreamSource(stream).connect(analyser)
      const samples = new Float32Array(windowSize)
      const timer = setInterval(() => {
        analyser.getFloatTimeDomainData(samples)
        use(samples)
      }, milliseconds(context.sampleRate))
      stop = () => {
        clearInterval(timer)
        for (const track of stream.getTracks()) track.stop()
        void context.close()
      }
      if (!wanted) stop()
    },
    stop(): void {
      wanted = false
      stop?.()
      stop = undefined
    },
  }
}

/** Loudness in dB. Full scale counts as 90 dB. */
const getLevel = (samples: Float32Array) =>
  Math.max(0, 90 + 10 * Math.log10(samples.reduce((sum, value) => sum + value * value, 1e-9) / samples.length))

/** Reports the loudness as `onNoiseLevel`. */
const levelMeter = createMicrophone(
  () => 100,
  (samples) => emitNative('onNoiseLevel', getLevel(samples)),
)
/** Reports the samples as `onPcmSamples`. */
const pcmRecorder = createMicrophone(
  (rate) => (windowSize / rate) * 1000,
  (samples) =>
    emitNative(
      'onPcmSamples',
      Array.from(samples, (value) => Math.round(value * 32_767)),
    ),
)
/** Starts the microphone. Without one the app still hears the music of the simulator's panel. */
const startRecorder = () =>
  pcmRecorder.start().catch((error: Error) => {
    if (error.name !== 'NotFoundError') throw error
  })
const microphone: AudioRecordModule = {
  getNoiseLevel: () => void levelMeter.start().catch(() => levelMeter.stop()),
  stopGetNoiseLevel: levelMeter.stop,
  startPcm: startRecorder,
  stopPcm: pcmRecorder.stop,
}

const gallery: Pick<MediaModule, 'pickFiles'> = {
  pickFiles: ({ kind, limit }) =>
    new Promise((done) => {
      const input = document.createElement('input')
      input.type = 'file'
      input.multiple = limit > 1
      input.accept = { photo: 'image/*', video: 'video/*', mixed: 'image/*,video/*' }[kind]
      const toPicked = (file: File): PickedFile => ({
        uri: URL.createObjectURL(file),
        fileName: file.name,
        type: file.type,
        fileSize: file.size,
      })
      input.onchange = () => done([...(input.files ?? [])].slice(0, limit).map(toPicked))
      input.oncancel = () => done([])
      input.click()
    }),
}

/** Picks a colour from the screen instead of the camera. */
const colours: CameraFocusModule = {
  async launchCamera() {
    const { EyeDropper } = globalThis as { EyeDropper?: new () => { open(): Promise<{ sRGBHex: string }> } }
    if (!EyeDropper) throw new Error('This browser picks no colours')
    const value = Number.parseInt((await new EyeDropper().open()).sRGBHex.slice(1), 16)
    return { colorR: value >> 16, colorG: (value >> 8) & 255, colorB: value & 255 }
  },
}

export const mediaStandIns = {
  MediaModule: { ...gallery, ...clipStandIn },
  AudioRecordModule: microphone,
  CameraFocusModule: colours,
  AudioSessionModule: { setOutputAudioPort: (isLoud: boolean) => tellLoudspeaker(true, isLoud) },
}
