/*
 * Plays live pictures and recordings of a simulated partner camera. Commands come in through the
 * `send` of each ref, change React state or start work in the simulator and the filming helpers,
 * and are mostly answered by messages to the callback in the props. Both views draw with
 * CameraPicture, which gets its look from that state.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import type * as Native from '../views'
import { CameraPicture } from './CameraPicture'
import { savePhoto, startClip, startTone, startVoice, stopClip, stopTone, stopVoice } from './filming'
import { simulated } from './simulator'

/** Sends requests to the simulated partner camera. */
const kit = simulated('PartnerView') as {
  open(sn: string): Promise<{ isOpen: boolean; isMirrored: boolean }>
  inputVerifyCode(sn: string, code: string): Promise<boolean>
  talk(sn: string, isTalking: boolean): Promise<void>
}
type Handle<Command extends string> = { ref?: Ref<Native.ViewHandle<Command>> }

/** Calls `onDone` or `onFail` when the work has ended. */
const reportOutcome = (work: Promise<unknown>, onDone: () => void, onFail: () => void) => void work.then(onDone, onFail)
const cameraSteps = { up: [0, 1], down: [0, -1], left: [-1, 0], right: [1, 0] } as const

/** Plays the live picture of a simulated partner camera, and obeys the commands that a phone's own view takes. */
export function MeariView(props: Native.MeariViewProps & Handle<Native.MeariCommand>) {
  const { height, cameraData, sharpness, onCameraMessage, ref } = props
  const { sn, name } = cameraData as { sn: string; name: string }
  const [isPlaying, setPlaying] = useState(false)
  const [isMirrored, setMirrored] = useState(false)
  const [[pan, tilt], turn] = useState([0, 0])
  const latest = useRef(onCameraMessage)
  // Timers and promises outlive the render that began them; through this ref they reach the newest
  // callback.
  useEffect(() => void (latest.current = onCameraMessage))
  const report = (type: Native.MeariMessage, data?: unknown) => latest.current({ type, data })

  // A camera that stays closed is no failure: it reports `needVerifyCode`. Only a rejected `open`
  // leads to `playFailedBecauseNetError`.
  const play = async () => {
    const { isOpen, ...now } = await kit.open(sn)
    setMirrored(now.isMirrored)
    setPlaying(isOpen)
    report(isOpen ? 'playSuccess' : 'needVerifyCode')
  }
  const stop = () => {
    setPlaying(false)
    stopTone()
    stopVoice()
    report('stopSuccess')
  }
  const talk = async (isTalking: boolean) => {
    // The voice starts first, so if that rejects, the camera is never told that someone talks.
    if (isTalking) await startVoice()
    else stopVoice()
    await kit.talk(sn, isTalking)
  }
  // Without a dependency list the handle is renewed after each render, so that `send` uses the
  // current `sn`.
  useImperativeHandle(ref, () => ({
    send(command, value) {
      if (command === 'play' || command === 'resume')
        reportOutcome(
          play(),
          () => undefined,
          () => report('playFailedBecauseNetError'),
        )
      if (command === 'stop' || command === 'pause' || command === 'willUnMount') stop()
      // The answer to the code isn't read here: `play` opens the camera again, and its `isOpen`
      // decides between picture and another request for a code.
      if (command === 'inputVerifyCode') void kit.inputVerifyCode(sn, String(value)).then(play)
      if (command === 'getCapture')
        reportOutcome(
          savePhoto(),
          () => report('captureSuccess'),
          () => report('captureFail'),
        )
      if (command === 'startRecord')
        reportOutcome(
          startClip(),
          () => report('startRecordSuccess'),
          () => report('startRecordFail'),
        )
      // Not done with `reportOutcome`, because that drops the result, and the message needs the
      // clip's path.
      if (command === 'stopRecord')
        void stopClip().then(
          (path) => report('recordSuccess', path),
          () => report('recordFail'),
        )
      if (command === 'setVideoSound') (value ? startTone : stopTone)()
      if (command === 'setTalking')
        reportOutcome(
          talk(Boolean(value)),
          () => report(value ? 'startTalking' : 'stopTalking'),
          () => report('startTalkingFailed'),
        )
      if (command === 'controlPTZDirection') {
        // `value` must be a key of `cameraSteps`; any other makes this line throw. From [0, 0],
        // "up" and then "left" give [-1, 1].
        const [right, up] = cameraSteps[value as keyof typeof cameraSteps]
        turn((now) => [now[0]! + right, now[1]! + up])
      }
      if (command === 'getBitrates') report('rates', 88)
      if (command === 'closeDoorBellBatteryLock') report('closeBatteryLockSuccess')
    },
  }))
  // Confirms the sharpness when playing begins and at each change while it lasts; a change during
  // a stop is confirmed at the next start.
  useEffect(() => {
    if (isPlaying) latest.current({ type: 'setVideoLevelSuccess', data: sharpness })
  }, [sharpness, isPlaying])
  useEffect(() => {
    if (!isPlaying) return
    const timer = setInterval(() => latest.current({ type: 'rates', data: 88 }), 1000)
    return () => clearInterval(timer)
  }, [isPlaying])
  return (
    <CameraPicture look={{ name, isPlaying, isSharp: sharpness === 1, isMirrored, pan, tilt }} style={{ height }} />
  )
}

/** How often the player reports its progress, in ms. */
const progressInterval = 250

/** Plays a recording of a simulated partner camera. */
export function MeariPlayBackView(props: Native.MeariPlayBackViewProps & Handle<Native.PlayBackCommand>) {
  const { height, playerData, onPlayerMessage, ref } = props
  const { time, seconds, name } = playerData as { time: number; seconds: number; name: string }
  const [state, setState] = useState<'init' | 'playing' | 'pause'>('init')
  const [place, setPlace] = useState(0)
  const latest = useRef(onPlayerMessage)
  useEffect(() => void (latest.current = onPlayerMessage))
  const report = (type: Native.PlayBackMessage, data?: unknown) => latest.current({ type, data })

  useImperativeHandle(ref, () => ({
    send(command, value) {
      // Only `play` rewinds; `resume` goes on from the place where the recording was paused or to
      // which `setSeek` has moved it.
      if (command === 'play') setPlace(0)
      if (command === 'play' || command === 'resume') {
        setState('playing')
        report('startPlaySuccess', seconds)
      }
      if (command === 'pause') {
        setState('pause')
        report('pauseSuccess')
      }
      if (command === 'stop') {
        setState('init')
        report('stopPlaySuccess')
      }
      if (command === 'setSeek') setPlace(Number(value))
      if (command === 'getCapture')
        reportOutcome(
          savePhoto(),
          () => report('captureSuccess'),
          () => report('captureFail'),
        )
    },
  }))
  // Each step sets `place`, which runs this effect again and so sets the next timer. A pause or a
  // seek clears the waiting one.
  useEffect(() => {
    if (state !== 'playing') return
    const timer = setTimeout(() => {
      // The last step is cut to the length: with 10 seconds and a place of 9.9, the progress is 10
      // and not 10.15, and then the end is reported.
      const next = Math.min(seconds, place + progressInterval / 1000)
      setPlace(next)
      latest.current({ type: 'progressValue', data: next })
      if (next < seconds) return
      setState('init')
      latest.current({ type: 'stopPlaySuccess' })
    }, progressInterval)
    return () => clearTimeout(timer)
  }, [state, place, seconds])
  // `time` is in milliseconds and `place` in seconds, so a place of 2.5 adds 2500. A paused
  // recording still counts as playing here, which keeps its picture.
  const look = { name, isPlaying: state !== 'init', isSharp: true, time: time + place * 1000 }
  return <CameraPicture look={look} style={{ height }} />
}
