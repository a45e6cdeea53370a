/*
 * Opens the camera recording pages with sample data, one entry per page or state. An entry calls
 * `open` with the route parameters its page needs, presses a tab if the state calls for it, and
 * resolves after a pause for pictures. The named thing, the `did` and the sample clip are shared
 * between entries.
 */
import type { Shots } from '../../../ui/gallery/shots'

const name = 'Front door camera'
const did = 'ORVN-300187-FRONT'
/**
 * A fixed two-second pause that never rejects. It doesn't watch the pictures, so slower ones need
 * a second wait, as in the first entry.
 */
const waitForPictures = () => new Promise((done) => setTimeout(done, 2000))
const minute = 60_000
/**
 * `at` is worked out once, when this module loads: 20 minutes before that moment.
 */
const clip = { id: 'none', at: Date.now() - 20 * minute, seconds: 10, kind: 1, picture: '', key: 'none' }

export default {
  CameraVideoPlayBackScreen: async ({ open, thing }) => {
    open('CameraVideoPlayBackScreen', { thing: thing(name) })
    await waitForPictures()
    await waitForPictures() // the pictures load one after the other
  },
  'Recordings: card': async ({ open, thing, press }) => {
    open('CameraVideoPlayBackScreen', { thing: thing(name) })
    await press('CAMERA_TAB_CARD')
    await waitForPictures()
  },
  CameraVideoPlayerScreen: async ({ open, thing }) => {
    open('CameraVideoPlayerScreen', { deviceEntity: thing(name), currentVideoItem: clip })
    await waitForPictures()
  },
  'Recordings: another day': async ({ open, thing }) => {
    // Nine days back is 9 * 24 * 60 * 60,000 = 777,600,000 ms. The spread makes a copy, so the
    // shared `clip` keeps its own time for the other entry.
    const currentVideoItem = { ...clip, at: clip.at - 9 * 24 * 60 * minute }
    open('CameraVideoPlayerScreen', { deviceEntity: thing(name), currentVideoItem })
    await waitForPictures()
  },
  PhoneCameraRecordListScreen: async ({ open, thing }) => {
    open('Uiid65_PhoneCamera_DetailScreen', { thing: thing('Old phone') })
    await waitForPictures()
    open('PhoneCameraRecordListScreen', { thing: thing('Old phone') })
    await waitForPictures()
  },
  IOTCameraRecordListScreen: async ({ open }) => {
    open('IOTCameraRecordListScreen', { did })
    await waitForPictures()
  },
  IOTCameraRecordScreen: async ({ open }) => {
    const record = { utcTime: Date.now() - 90 * minute, buffer: 'card-1', event: 1 }
    open('IOTCameraRecordScreen', { did, record, index: 0, recordListSize: 2, getRecord: () => record })
    await waitForPictures()
  },
  VideoPlayerScreen: async ({ open }) => {
    open('VideoPlayerScreen', { uri: `${location.origin}/content/recording/clip/one`, title: 'Porch' })
    await waitForPictures()
  },
} satisfies Shots
