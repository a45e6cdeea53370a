/*
 * Draws in a browser the views that a phone draws natively: camera pictures, a QR code scanner, a
 * video player and a framed web page. The two camera pictures keep a look in state, which a
 * subscription updates, and report viewPrepareSuccess after subscribing. The scanner, the player
 * and the page wrap a video or iframe element and pass its events on as plain objects, without a
 * nativeEvent wrapper. Scanner and page read some handlers through a ref, since their listeners
 * outlive the render that made them.
 */
import { type CSSProperties, type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { DeviceEventEmitter, type StyleProp, View, type ViewStyle } from 'react-native'
import { CameraPicture } from './standIns/CameraPicture'
import { emitNative } from './standIns/emit'
import { getFileUrl } from './standIns/files'
import { getPlayedCamera } from './standIns/recordPlayer'
import { onLook } from './standIns/shownCameras'
import type { CameraLook } from './standIns/testPicture'
import type * as Native from './views'

type Common<Command extends string = never> = { style?: StyleProp<ViewStyle>; ref?: Ref<Native.ViewHandle<Command>> }

const fill: CSSProperties = { width: '100%', height: '100%', border: 0, objectFit: 'contain' }
export function CameraView({ p2pInfo: { did }, style }: Native.CameraViewProps & Common) {
  const [look, setLook] = useState<CameraLook>({ name: '', isPlaying: false })
  useEffect(() => onLook(did, setLook), [did])
  // Effects of a component run in the order they are written, so onLook has been called before the
  // app hears that the view is ready. Another did repeats both.
  useEffect(() => emitNative('onVideoStatusChanged', { did, cmd: 'viewPrepareSuccess' }), [did])
  return <CameraPicture look={look} style={style} />
}

/** Shifts a time so that the camera's own clock time is shown, whatever the phone's zone. */
const toOwnClock = (time: number): number => time + new Date(time).getTimezoneOffset() * 60_000

export function RecordView({ style }: Common) {
  const [look, setLook] = useState<CameraLook>({ name: '', isPlaying: false })
  useEffect(() => {
    // Read once, on mounting: the view keeps to this camera until it is mounted anew, and ignores
    // pictures that carry another did.
    const did = getPlayedCamera()
    const listener = DeviceEventEmitter.addListener('recordPicture', ({ did: own, ...next }) => {
      // In a zone two hours ahead of UTC the offset is -120 minutes, so 7,200,000 ms are taken
      // off, and 12:00 UTC reads as 12:00 on the local clock, too.
      if (own === did) setLook({ ...next, isSharp: true, time: toOwnClock(next.time) })
    })
    // Must follow addListener: a picture sent in direct answer to this event would otherwise be
    // lost.
    emitNative('onRecordVideoChange', { did, cmd: 'viewPrepareSuccess' })
    return () => listener.remove()
  }, [])
  return <CameraPicture look={look} style={style} />
}

export { MeariPlayBackView, MeariView } from './standIns/PartnerPictures'

const Box = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[{ flex: 1 }, style]}>{children}</View>
)

/** Shows the browser's camera in the video element, and reads codes from it. Returns a function that stops this. */
function scanCodes(video: HTMLVideoElement, onText: (text: string) => void): () => void {
  const end = new AbortController()
  const run = async () => {
    const { default: readCode } = await import('jsqr')
    const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
    const canvas = new OffscreenCanvas(1, 1)
    const context = canvas.getContext('2d', { willReadFrequently: true })!
    video.srcObject = stream
    const timer = setInterval(() => {
      // The width is 0 until the video's metadata has arrived, and getImageData throws for an
      // empty area.
      if (!video.videoWidth) return
      canvas.width = video.videoWidth
      canvas.height = video.videoHeight
      context.drawImage(video, 0, 0)
      const { data, width, height } = context.getImageData(0, 0, canvas.width, canvas.height)
      const code = readCode(data, width, height)
      // Runs four times a second, so a code that stays in view is reported again and again.
      if (code?.data) onText(code.data)
    }, 250)
    const stop = () => {
      clearInterval(timer)
      for (const track of stream.getTracks()) track.stop()
      video.srcObject = null // else the browser keeps the video, and with it the whole page
    }
    // The view may be gone before the user has granted the camera. A signal that is already
    // aborted doesn't fire the event again, so without this check the camera would stay on.
    if (end.signal.aborted) stop()
    end.signal.addEventListener('abort', stop)
  }
  run().catch(() => undefined) // no camera: the picture stays dark
  return () => end.abort()
}

export function QrCodeView({ onCode, style }: Native.QrCodeViewProps & Common) {
  const video = useRef<HTMLVideoElement>(null)
  const latest = useRef(onCode)
  // Lets the scan, which starts only once, call the handler of the newest render without opening
  // the camera again.
  useEffect(() => void (latest.current = onCode))
  useEffect(() => scanCodes(video.current!, (text) => latest.current({ text })), [])
  useEffect(() => {
    const shown = DeviceEventEmitter.addListener('codeBeforeCamera', (code: { text: string }) => latest.current(code))
    return () => shown.remove()
  }, [])
  return (
    <Box style={style}>
      <video ref={video} autoPlay muted playsInline style={{ ...fill, objectFit: 'cover', background: '#16191d' }} />
    </Box>
  )
}

export function VideoView(props: Native.VideoViewProps & Common<'seek'>) {
  const { uri, paused = false, muted, rate = 1, controls, onLoad, onProgress, onEnd, onError, style, ref } = props
  const video = useRef<HTMLVideoElement>(null)
  const [source, setSource] = useState<string>()
  useImperativeHandle(ref, () => ({ send: (_, time) => void (video.current!.currentTime = Number(time)) }))
  useEffect(() => {
    // If uri changes while its address is still being looked up, the late answer is dropped and
    // can't replace the newer source.
    let isWanted = true
    void getFileUrl(uri).then((url) => isWanted && setSource(url))
    return () => void (isWanted = false)
  }, [uri])
  // Depends on source as well, because loading another video resets the playback rate and needs a
  // new call of play.
  useEffect(() => {
    const player = video.current!
    player.playbackRate = rate
    if (paused) player.pause()
    else if (source) player.play().catch(() => undefined) // a browser may want a tap first
  }, [paused, rate, source])
  return (
    <Box style={style}>
      <video
        ref={video}
        src={source}
        muted={muted}
        controls={controls}
        playsInline
        style={fill}
        onLoadedMetadata={(event) => onLoad?.({ duration: event.currentTarget.duration })}
        onTimeUpdate={(event) => onProgress?.({ currentTime: event.currentTarget.currentTime })}
        onEnded={onEnd}
        onError={onError}
      />
    </Box>
  )
}

/** The document in the frame, or null if it is of another origin. Its links can't be intercepted then. */
function getOwnDocument(frame: HTMLIFrameElement): Document | null {
  try {
    return frame.contentDocument
  } catch {
    return null
  }
}

/** What a framed page may do: everything but replace the app itself with another page. */
const sandboxRights = ['scripts', 'same-origin', 'forms', 'modals', 'downloads', 'popups', 'popups-to-escape-sandbox']
  .map((right) => `allow-${right}`)
  .join(' ')

export function PageView(props: Native.PageViewProps & Common<'goBack' | 'reload' | 'load'>) {
  const { uri, onMessage, onNavigation, onError, onLoadRequest, style, ref } = props
  const frame = useRef<HTMLIFrameElement>(null)
  // The addresses asked about so far; a request's id is its index here. Entries are never removed,
  // so ids stay valid while the view is mounted.
  const asked = useRef<string[]>([])
  useImperativeHandle(ref, () => ({
    send(command, id, isAllowed) {
      if (command === 'goBack') history.back()
      if (command === 'reload') frame.current!.src = uri
      if (command === 'load' && isAllowed) frame.current!.contentWindow!.location.href = asked.current[Number(id)]!
    },
  }))
  useEffect(() => {
    const receive = ({ source, data, origin }: MessageEvent) => {
      // Messages from other windows arrive at the same listener, so only texts from this frame's
      // window are passed on.
      if (source === frame.current?.contentWindow && typeof data === 'string') onMessage?.({ text: data, url: origin })
    }
    addEventListener('message', receive)
    return () => removeEventListener('message', receive)
  }, [onMessage])

  const latest = useRef(onLoadRequest)
  useEffect(() => void (latest.current = onLoadRequest))
  const follow = (event: MouseEvent) => {
    const link = (event.target as Element).closest?.('a')
    // Without a handler nobody could answer, so the link is then left to the browser.
    if (!link?.href || !latest.current) return
    event.preventDefault()
    // push returns the new length: the first link gets id 0, and the command load with 0 and true
    // opens it. On a refusal nothing is left to do, as the click is already cancelled.
    latest.current({ id: asked.current.push(link.href) - 1, url: link.href })
  }
  const onLoad = () => {
    const page = getOwnDocument(frame.current!)
    // Each load brings a new document, so the listener is added every time. For a page of another
    // origin there is none, and uri and an empty title are reported instead.
    page?.addEventListener('click', follow)
    const url = page?.location.href ?? uri
    onNavigation?.({ url, title: page?.title ?? '', canGoBack: false, isLoading: false })
  }
  return (
    <Box style={style}>
      <iframe
        ref={frame}
        sandbox={sandboxRights}
        src={uri}
        title={uri}
        style={fill}
        onLoad={onLoad}
        onError={onError}
      />
    </Box>
  )
}
