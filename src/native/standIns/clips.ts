/*
 * Plays a stored clip in an unattached video element to learn its length and draw a small picture
 * of one moment, asks the file store for its size, and hands the result to the simulator's
 * gallery. Both operations share `describeClip` and differ in the moment they look at and the kind
 * of entry they save.
 */
import type { MediaModule } from '../media'
import { fileStandIn, getFileUrl } from './files'
import { simulated } from './simulator'

const gallery = simulated('Gallery') as { save(entry: object): Promise<void> }
const small = { width: 160, height: 90 }

/** Resolves when the video has fired this event. */
const waitFor = (video: HTMLVideoElement, event: string) =>
  new Promise((done, fail) => {
    video.addEventListener(event, done, { once: true })
    video.addEventListener('error', () => fail(new Error('The clip can’t be read')), { once: true })
  })
/** Length and size of a clip, and its picture at this second. */
async function describeClip(uri: string, seconds = 0): Promise<{ length: number; size: number; picture: string }> {
  const video = Object.assign(document.createElement('video'), { muted: true, src: await getFileUrl(uri) })
  await waitFor(video, 'loadeddata')
  // Second 0 needs no seek, as the first frame is there once `loadeddata` has fired. For a later
  // second, drawing before `seeked` could still give the old frame.
  if (seconds) {
    video.currentTime = seconds
    await waitFor(video, 'seeked')
  }
  const canvas = Object.assign(document.createElement('canvas'), small)
  canvas.getContext('2d')!.drawImage(video, 0, 0, small.width, small.height)
  const { size } = await fileStandIn.stat(uri.replace('file://', ''))
  return { length: video.duration, size, picture: canvas.toDataURL('image/jpeg', 0.7) }
}

/** Saves clips, and single pictures of them, among the simulated phone's photos. */
export const clipStandIn: Pick<MediaModule, 'videoShotScreen' | 'addVideoToAlbum'> = {
  async videoShotScreen(uri: string, ...more: [name: string, position: number] | [position: number]) {
    // The position comes last in both call forms, in milliseconds: 2500 becomes second 2.5.
    const position = more.at(-1) as number
    const name = more.length === 2 ? more[0] : 'Photo'
    const { size, picture } = await describeClip(uri, position / 1000)
    await gallery.save({ kind: 'photo', name, size, picture })
  },
  async addVideoToAlbum(uri, name = 'Clip') {
    const { length, size, picture } = await describeClip(uri)
    await gallery.save({ kind: 'clip', name, seconds: Math.round(length), size, picture })
  },
}
