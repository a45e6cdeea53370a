/*
 * Fetches the local copy of one recording and plays it inside a frame of controls. The path from
 * `getClip` becomes the source of the video view, and the view's reports of length, progress, end
 * and errors flow back into `usePosition` and the state of `ClipPlayer`. That state in turn sets
 * the phase of the frame and the properties of the view. A seek takes another way, as a command
 * through the ref of the view. A clip can be lost in two ways, with no path or with a file that
 * the view can't play, and each has its own recovery.
 */
import dayjs from 'dayjs'
import { useRef, useState } from 'react'
import { Image, StyleSheet } from 'react-native'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { useFront } from '../../../core/navigation/useFront'
import { I18n, type TextKey, writeNumber } from '../../../core/texts/I18n'
import { isolate } from '../../../core/texts/isolate'
import { now } from '../../../core/util/now'
import { getVideoAddress } from '../../../native/localPicture'
import { MediaModule } from '../../../native/media'
import { phone } from '../../../native/phone'
import { PhoneModule } from '../../../native/services'
import { VideoView, type ViewHandle } from '../../../native/views'
import { Camera, Download, Gauge, Maximize, Share2, Trash2, Volume2, VolumeX } from '../../../ui/icons'
import { useLoaded } from '../../../ui/page/useLoaded'
import { toast } from '../../../ui/toasts/ToastUtil'
import { mayKeepPhotos } from '../shared/CameraPermissionUtil'
import type { StagePhase } from '../shared/VideoStage'
import type { findPictureLack } from '../webrtc/findPictureLack'
import { PlayerFrame, type PlayerTool } from './PlayerFrame'
import type { Recording } from './Recording'

/**
 * The speed tool steps through these in order and finds its place with `indexOf`, so the initial
 * `speed` has to be one of them.
 */
const speeds = [1, 1.5, 2]
/** For `time` ms after a seek, positions more than `tolerance` s away from it are old ones, which are ignored. */
const afterSeek = { tolerance: 2, time: 3000 }

/** Position and length of a clip, as the player reports them. */
function usePosition(seconds: number) {
  const view = useRef<ViewHandle<'seek'>>(null)
  // The seek that is still awaited. It is a ref because a change needs no new render.
  const target = useRef<{ place: number; until: number }>(undefined)
  const [place, setPlace] = useState(0)
  const [length, setLength] = useState(seconds)
  // Turns true with the first accepted position and stays so, which keeps the cover away after a
  // rewind.
  const [hasBegun, setBegun] = useState(false)
  const seek = (next: number) => {
    // Set before the command is sent, so that a report of the old position is already filtered.
    target.current = { place: next, until: Date.now() + afterSeek.time }
    setPlace(next)
    view.current?.send('seek', next)
  }
  const updatePlace = (time: number) => {
    const seekTarget = target.current
    // After a seek from 10 to 40, a report of 10.5 within 3 seconds is dropped, as it is 29.5
    // away. A report of 39 is accepted and ends the filter. Once the time is up any position
    // counts, so a seek that had no effect can't freeze the display.
    if (seekTarget && Math.abs(time - seekTarget.place) > afterSeek.tolerance && Date.now() < seekTarget.until) return
    target.current = undefined
    setBegun(true)
    setPlace(Math.floor(time))
  }
  const updateLength = (duration: number) => {
    // Keeps the length from the recording if the player reports zero, NaN or infinity.
    if (Number.isFinite(duration) && duration > 0) setLength(duration)
  }
  return { view, place, length, hasBegun, seek, updatePlace, updateLength }
}

interface Props<R extends Recording> {
  navigation: ScreenNavigation
  record: R
  /** Shown until the clip starts. */
  cover?: string
  /** Path of the clip on this phone. Absent if it can't be loaded. */
  getClip(record: R): Promise<string | undefined>
  /** Deletes a file that can't be played, so that it is loaded again. */
  dropClip(record: R): Promise<void>
  /** Says why no clip can be loaded, with a button that helps. Returns nothing if trying again may help. */
  findLack?(): ReturnType<typeof findPictureLack>
  /**
   * Without it the delete tool is left out.
   */
  onDelete?(): void
  isFull: boolean
  turnFull(isFull: boolean): void
}

/** Plays one recording, with tools to save and share it. Use a `key` for each recording. */
export function ClipPlayer<R extends Recording>(props: Props<R>) {
  const { navigation, record, cover, getClip, dropClip, findLack, onDelete, isFull, turnFull } = props
  const { value, hasFailed, retry } = useLoaded(record.id, async () => {
    const found = await getClip(record)
    // A missing path has to become an error, as `hasFailed` decides whether `findLack` is asked.
    if (!found) throw new Error('no clip')
    return found
  })
  const [isBroken, setBroken] = useState(false)
  const [isPlaying, setPlaying] = useState(true)
  const [isMuted, setMuted] = useState(false)
  const [speed, setSpeed] = useState(1)
  // Name of the tool at work: 'photo', 'clip' or 'share'.
  const [busy, setBusy] = useState<string>()
  const { view, place, length, hasBegun, seek, updatePlace, updateLength } = usePosition(record.seconds)

  // Being covered pauses the clip. The callback for the way back does nothing, so the user has to
  // start it again.
  useFront(
    navigation,
    () => undefined,
    () => setPlaying(false),
  )

  const isLost = hasFailed || isBroken
  // A file that is present but broken has no lack to explain, so it gets the plain retry button.
  const lack = hasFailed ? findLack?.() : undefined
  const getPhase = (): StagePhase => {
    // The order matters: a lost clip prompts even while `isPlaying` is true, and a paused one
    // rests even if it hasn't loaded yet.
    if (isLost) return 'prompt'
    if (!isPlaying) return 'resting'
    return value && hasBegun ? 'playing' : 'waiting'
  }
  // Pauses first, so that the clip rests at its start and doesn't loop.
  const rewind = () => {
    setPlaying(false)
    seek(0)
  }

  /** Creates the press of a tool that works on the loaded clip. With a `done` text it needs access to the gallery. */
  const createToolPress =
    (name: string, done: TextKey | undefined, work: (uri: string, name: string) => Promise<unknown>) => async () => {
      if (isLost) return toast('VIDEO_LOADED_FAILED')
      if (!value) return toast('VIDEO_LOADING_PLZ_WAIT')
      setBusy(name)
      try {
        // This return still passes through `finally`, so a refusal also clears the busy mark.
        if (done && !(await mayKeepPhotos())) return toast('no_permission')
        await work(value, dayjs(now()).format('YYYY-MM-DD hh-mm-ss'))
        if (done) toast(done)
      } catch (error) {
        LogUtil.warn('ClipPlayer ', name, ' ', nameFailure(error))
        toast('OPERATE_FAIL')
      } finally {
        setBusy(undefined)
      }
    }
  // `place` is in seconds and the module gets it times 1000. Reports are floored, so at 12.7 s the
  // value passed is 12000.
  const _screenShot = createToolPress('photo', 'SCREEN_SHOT_SAVE_DICM', (uri, name) =>
    phone.isAndroid
      ? MediaModule.videoShotScreen(uri, name, place * 1000)
      : MediaModule.videoShotScreen(uri, place * 1000),
  )
  const _downloadVideo = createToolPress('clip', 'VIDEO_SAVE_DICM', (uri, name) =>
    phone.isAndroid ? MediaModule.addVideoToAlbum(uri, name) : MediaModule.addVideoToAlbum(uri),
  )
  const share = createToolPress('share', undefined, (uri) => PhoneModule.share({ url: `file://${uri}` }))
  const tools: PlayerTool[] = [
    { name: I18n.t('CAMERA_PHOTO'), icon: Camera, busy: busy === 'photo', onPress: _screenShot },
    { name: I18n.t('CAMERA_SAVE_CLIP'), icon: Download, busy: busy === 'clip', onPress: _downloadVideo },
    { name: I18n.t('SHARE'), icon: Share2, busy: busy === 'share', onPress: share },
    {
      name: I18n.t('CAMERA_SPEED', { speed }),
      icon: Gauge,
      word: isolate(`${writeNumber(speed)}×`),
      // The remainder leads from the last speed to the first: 2 has index 2, and (2 + 1) % 3 is 0,
      // which gives 1.
      onPress: () => setSpeed(speeds[(speeds.indexOf(speed) + 1) % speeds.length]!),
    },
    {
      name: I18n.t(isMuted ? 'CAMERA_SOUND_ON' : 'CAMERA_SOUND_OFF'),
      icon: isMuted ? VolumeX : Volume2,
      onPress: () => setMuted(!isMuted),
    },
    ...(onDelete ? [{ name: I18n.t('DELETE'), icon: Trash2, onPress: onDelete }] : []),
    { name: I18n.t('CAMERA_FULL_SCREEN'), icon: Maximize, onPress: () => turnFull(true) },
  ]
  const retryButton = {
    name: I18n.t('CUSTOM_CAMERA_RETRY'),
    async onPress() {
      // The broken file has to be gone before `retry` calls `getClip` again, or the same file
      // could be found. After a failed load there is no file to drop.
      if (isBroken) await dropClip(record)
      setBroken(false)
      retry()
    },
  }
  return (
    <PlayerFrame
      phase={getPhase()}
      prompt={lack?.title ?? I18n.t('VIDEO_LOADED_FAILED')}
      buttons={[lack ? { name: lack.buttonText, onPress: lack.onPress } : retryButton]}
      hasCover={Boolean(cover) || hasBegun}
      onToggle={() => setPlaying(!isPlaying)}
      place={place}
      length={length}
      onSeek={seek}
      tools={tools}
      isFull={isFull}
      onLeaveFull={() => turnFull(false)}
    >
      {value && (
        <VideoView
          ref={view}
          uri={getVideoAddress(value)}
          paused={!isPlaying}
          muted={isMuted}
          rate={speed}
          onLoad={({ duration }) => updateLength(duration)}
          onProgress={({ currentTime }) => updatePlace(currentTime)}
          onEnd={rewind}
          onError={() => setBroken(true)}
          style={StyleSheet.absoluteFill}
        />
      )}
      {cover && !hasBegun && <Image source={{ uri: cover }} resizeMode="contain" style={StyleSheet.absoluteFill} />}
    </PlayerFrame>
  )
}
