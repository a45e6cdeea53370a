/*
 * Plays one alarm's clip in a native player, which takes commands through a ref and answers with
 * messages. `usePlayback` turns those messages into the phase, place and length that the frame
 * shows; sending a command alone never sets the phase to playing. Two refs remember what the
 * player was told and whether the clip has begun, so that late answers and repeated presses are
 * handled rightly.
 */
import { useEffect, useRef, useState } from 'react'
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { columnWidth } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeMoment } from '../../../core/util/words'
import { MeariPlayBackView, type PlayBackCommand, type PlayBackMessage, type ViewHandle } from '../../../native/views'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { Camera } from '../../../ui/icons'
import { closePage } from '../../../ui/page/leaving'
import { Page, useHeader } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { cameraRead } from '../shared/cameraCalls'
import { useFront } from '../../../core/navigation/useFront'
import type { StagePhase } from '../shared/VideoStage'
import { PlayerFrame } from '../records/PlayerFrame'

/** How long a clip may take to begin. */
const startTimeout = 20_000
/**
 * Messages that end an attempt to play, with the text to show. A type that isn't listed gives
 * undefined, and `onMessage` goes on to its other branches.
 */
const prompts: { [M in PlayBackMessage]?: TextKey } = {
  deviceOffline: 'CUSTOM_CAMERA_DEVICE_OFFLINE',
  startPlayFailed: 'CAMERA_CLIP_FAILED',
  undefineError: 'CAMERA_CLIP_FAILED',
  playFailedNeedVerifyCode: 'CAMERA_CLIP_FAILED',
  noVideoResource: 'CAMERA_NO_CLIP',
  videoSourceEmpty: 'CAMERA_NO_CLIP',
}

/** State and commands of the player for an alarm's clip. The player is part of the partner's own software (“kit”). */
function usePlayback(length = 0) {
  const view = useRef<ViewHandle<PlayBackCommand>>(null)
  const [phase, setPhase] = useState<StagePhase>('resting')
  const [prompt, setPrompt] = useState<TextKey>()
  const [place, setPlace] = useState(0)
  const [seconds, setSeconds] = useState(length)
  // Set by 'startPlaySuccess' and cleared by a failure or a stop. It decides whether `play`
  // resumes the clip or starts it from scratch.
  const hasBegun = useRef(false)
  /** 'play' was sent, and no 'stop' since. */
  const isPlaySent = useRef(false)
  const sendCommand = (command: PlayBackCommand, value?: unknown) => view.current?.send(command, value)
  // Without a network the given reason gives way to the offline text. `isPlaySent` is left alone:
  // after a timeout the player may still be starting, so leaving the page must still send 'stop'.
  const fail = (reason: TextKey) => {
    hasBegun.current = false
    setPrompt(netWorkStore.network.isNetConnected ? reason : 'CUSTOM_CAMERA_NETWORK_OFFLINE')
    setPhase('prompt')
  }
  const play = () => {
    if (!netWorkStore.network.isNetConnected) return fail('CUSTOM_CAMERA_NETWORK_OFFLINE')
    setPhase('waiting')
    isPlaySent.current = true
    sendCommand(hasBegun.current ? 'resume' : 'play')
  }
  // Clears both refs without waiting for the player's answer. That is how `onMessage` recognizes a
  // start that comes too late, and why a second call sends nothing.
  const stopClip = () => {
    if (isPlaySent.current) sendCommand('stop')
    isPlaySent.current = hasBegun.current = false
  }
  const onMessage = ({ type, data }: { type: PlayBackMessage; data?: unknown }) => {
    const reason = prompts[type]
    if (reason) {
      // The player itself has given up, so no 'stop' is owed any more.
      isPlaySent.current = false
      fail(reason)
    } else if (type === 'startPlaySuccess') {
      if (!isPlaySent.current) return sendCommand('stop') // the page was left meanwhile
      hasBegun.current = true
      // Without a usable number the length from the alarm stays: undefined becomes NaN and 0 is
      // falsy, so both are skipped.
      if (Number(data)) setSeconds(Number(data))
      setPhase('playing')
    } else if (type === 'progressValue') setPlace(Number(data))
    else if (type === 'pauseSuccess') setPhase('resting')
    else if (type === 'stopPlaySuccess') {
      isPlaySent.current = hasBegun.current = false
      setPhase('resting')
    } else if (type === 'captureSuccess') toast('snapshotSuccessTips')
    else if (type === 'captureFail') toast('operat_fail_retry')
  }
  // Runs only while waiting; any change of phase, or leaving the page for good, clears the timer.
  // Pressing play again while waiting doesn't extend the 20 seconds, as the phase stays the same.
  useEffect(() => {
    if (phase !== 'waiting') return undefined
    const timer = setTimeout(() => fail('CAMERA_CLIP_FAILED'), startTimeout)
    return () => clearTimeout(timer)
  }, [phase])
  const seek = (next: number) => {
    // Moves the slider at once instead of waiting for the next 'progressValue'.
    setPlace(next)
    sendCommand('setSeek', next)
  }
  return { view, phase, prompt, place, seconds, send: sendCommand, play, end: stopClip, onMessage, seek }
}

/** Plays the clip of one alarm. */
export default function EzvizAndMeariReplayScreen(props: ScreenProps<'EzvizAndMeariReplayScreen'>) {
  const { navigation, route } = props
  const { alarmInfo, isBorrowed } = route.params
  const { view, phase, prompt, place, seconds, send, play, end, onMessage, seek } = usePlayback(alarmInfo.seconds)
  useFront(navigation, play, end)

  // The page closes only after the deletion succeeded. On failure it stays open with a toast, so
  // the user can try again.
  const deleteAlarm = async () => {
    const isSure = await askToDelete({ title: I18n.t('CAMERA_ALARM_DELETE') })
    if (!isSure) return
    try {
      await cameraRead(() => Mearikit.deleteAlarms([alarmInfo]))
      closePage(navigation)
    } catch (error) {
      LogUtil.warn('EzvizAndMeariReplayScreen ', nameFailure(error))
      toast('operat_fail_retry')
    }
  }
  // The alarm list sets `isBorrowed` for people who don't own the camera; they get no label for
  // deleting.
  useHeader(navigation, writeMoment(alarmInfo.time), isBorrowed ? undefined : I18n.t('DELETE'), deleteAlarm)

  return (
    <Page scrolls={false}>
      <PlayerFrame
        phase={phase}
        prompt={prompt && I18n.t(prompt)}
        buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: play }]}
        onToggle={() => (phase === 'playing' ? send('pause') : play())}
        place={Math.round(place)}
        length={seconds}
        onSeek={seek}
        tools={[
          {
            name: I18n.t('CAMERA_PHOTO'),
            icon: Camera,
            disabled: phase === 'prompt',
            // The outcome arrives later in `onMessage`, as 'captureSuccess' or 'captureFail'.
            onPress: () => send('getCapture'),
          },
        ]}
      >
        <MeariPlayBackView
          ref={view}
          height={(columnWidth() * 9) / 16}
          playerData={alarmInfo}
          onPlayerMessage={onMessage}
        />
      </PlayerFrame>
    </Page>
  )
}
