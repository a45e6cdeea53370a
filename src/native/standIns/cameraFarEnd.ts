import { headSize } from './arrivals'
import { addFarEnd } from './farEnds'
import { type CameraLook, runTestPicture } from './testPicture'

// The simulated camera at the other end of a video connection. It runs in the app's page, and the simulator controls it.

const pieceSize = 16_384
/** With more unsent bytes than this, the next piece waits. */
const maxBuffered = 1_000_000

/** A command of the simulator to the camera. */
type Message =
  | { type: 'look'; data: CameraLook }
  | { type: 'offer'; data: RTCSessionDescriptionInit }
  | { type: 'candidate'; data: RTCIceCandidateInit }
  /** Sends a text to the app. */
  | { type: 'say'; data: string }
  /** Sends the picture of now, or of `time`. */
  | { type: 'picture'; data: { requestid: string; time?: number } }
  | { type: 'clip'; data: { requestid: string; time: number } }
  /** Answers a request for a file that the camera lacks. */
  | { type: 'none'; data: { requestid: string } }
  | { type: 'bye'; data?: undefined }

/** Sends a file in pieces. Without a file it sends one of size 0. */
async function sendFile(channel: RTCDataChannel, requestid: string, file?: Blob): Promise<void> {
  const bytes = new Uint8Array((await file?.arrayBuffer()) ?? new ArrayBuffer(0))
  let from = 0
  do {
    while (channel.bufferedAmount > maxBuffered) await new Promise((done) => setTimeout(done, 20))
    if (channel.readyState !== 'open') return
    const part = bytes.subarray(from, from + pieceSize)
    const piece = new Uint8Array(headSize + part.length)
    const head = new DataView(piece.buffer)
    head.setUint32(0, Number(requestid))
    head.setUint32(4, bytes.length)
    piece.set(part, headSize)
    channel.send(piece)
    from += pieceSize
  } while (from < bytes.length)
}

const toPicture = (canvas: HTMLCanvasElement) =>
  new Promise<Blob | undefined>((done) => canvas.toBlob((blob) => done(blob ?? undefined), 'image/jpeg', 0.8))
function drawPicture(look: CameraLook): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  runTestPicture(canvas, () => look)()
  return canvas
}
/** The length of a clip, in ms. */
const clipTime = 2000
/** Records a clip of the test picture, as if it had been filmed at `time`. */
async function recordClip(look: CameraLook, time: number): Promise<Blob> {
  const canvas = document.createElement('canvas')
  const begin = Date.now()
  const stop = runTestPicture(canvas, () => ({ ...look, time: time + Date.now() - begin }))
  const recorder = new MediaRecorder(canvas.captureStream(15), { videoBitsPerSecond: 300_000 })
  const parts: Blob[] = []
  recorder.ondataavailable = ({ data }) => void parts.push(data)
  recorder.start()
  await new Promise((done) => setTimeout(done, clipTime))
  await new Promise((done) => {
    recorder.onstop = done
    recorder.stop()
  })
  stop()
  return new Blob(parts)
}

/** A sound track with a soft tone. Silent while its volume is 0. */
function createTone() {
  const context = new AudioContext()
  const volume = new GainNode(context, { gain: 0 })
  const target = context.createMediaStreamDestination()
  const source = new OscillatorNode(context, { frequency: 330 })
  source.connect(volume).connect(target)
  source.start()
  return { track: target.stream.getAudioTracks()[0]!, volume: volume.gain, close: () => void context.close() }
}

/** Starts the camera and connects it to the app's viewing with this token. */
export function startCamera(token: string): void {
  const address = `${location.origin.replace(/^http/, 'ws')}/camera-line?camera&token=${encodeURIComponent(token)}`
  const socket = new WebSocket(address)
  const peer = new RTCPeerConnection()
  const canvas = document.createElement('canvas')
  const tone = createTone()
  let look: CameraLook = { name: '', isPlaying: false }
  let channel: RTCDataChannel | undefined
  let isAnswered = false
  const stopPicture = runTestPicture(canvas, () => look)
  const stream = canvas.captureStream(15)
  stream.addTrack(tone.track)
  const hide = addFarEnd(stream.id, () => look)

  const send = (type: string, data?: unknown) =>
    socket.readyState === WebSocket.OPEN && socket.send(JSON.stringify({ type, data }))
  let isOver = false
  const end = () => {
    if (isOver) return
    isOver = true
    socket.close()
    peer.close()
    stopPicture()
    hide()
    tone.close()
  }
  const listen = (opened: RTCDataChannel) => {
    channel = opened
    opened.onclose = end // the connection itself would read "connected" for seconds more
    opened.onmessage = ({ data }) => {
      if (data === 'AudioOnReq') tone.volume.value = 0.05
      if (data === 'AudioOffReq') tone.volume.value = 0
      send('heard', data)
    }
    send('channel', opened.label)
  }
  peer.ondatachannel = (event) => listen(event.channel)
  peer.onicecandidate = ({ candidate }) => candidate && send('candidate', candidate)

  const answer = async (offer: RTCSessionDescriptionInit) => {
    if (isAnswered) return
    isAnswered = true
    const hasDataChannel = offer.sdp?.includes('m=application')
    if (!hasDataChannel) tone.volume.value = 0.05 // the user has no way to ask for it
    await peer.setRemoteDescription(offer)
    for (const track of stream.getTracks()) peer.addTrack(track, stream)
    await peer.setLocalDescription(await peer.createAnswer())
    send('answer', peer.localDescription)
  }
  const handleMessage = async (message: Message) => {
    if (message.type === 'look') look = message.data
    else if (message.type === 'offer') await answer(message.data)
    else if (message.type === 'candidate') await peer.addIceCandidate(message.data)
    else if (message.type === 'bye') end()
    else if (!channel) return
    else if (message.type === 'say') channel.send(message.data)
    else if (message.type === 'none') await sendFile(channel, message.data.requestid)
    else if (message.type === 'clip')
      await sendFile(channel, message.data.requestid, await recordClip({ ...look, isSharp: true }, message.data.time))
    else {
      const { requestid, time } = message.data
      const picture = time ? drawPicture({ ...look, isPlaying: true, isSharp: true, time }) : canvas
      await sendFile(channel, requestid, await toPicture(picture))
    }
  }
  let before: Promise<unknown> = Promise.resolve()
  socket.onmessage = ({ data }) => {
    before = before.then(() => handleMessage(JSON.parse(data))).catch(() => undefined)
  }
  socket.onclose = () => peer.connectionState !== 'connected' && end()
}
