import { I18n } from '../../../core/texts/I18n'
import type { Shots } from '../../../ui/gallery/shots'

const name = 'Front door camera'
const did = 'ORVN-300187-FRONT'
const waitForAnswer = () => new Promise((done) => setTimeout(done, 1200))

export default {
  IOTCameraMoreSettingScreen: async ({ open, thing }) => {
    open('IOTCameraMoreSettingScreen', { did, thing: thing(name) })
    await waitForAnswer()
  },
  IOTCameraRTSPScreen: async ({ open, thing }) => {
    open('IOTCameraRTSPScreen', { did, thing: thing(name) })
    await waitForAnswer()
    await waitForAnswer()
  },
  IOTCameraRTSPURLScreen: ({ open }) =>
    open('IOTCameraRTSPURLScreen', { rtspUrl: 'rtsp://rtsp:orvane@192.168.1.77:554/av_stream/ch0' }),
  IOTCameraMotionSettingScreen: async ({ open, thing }) => {
    open('IOTCameraMotionSettingScreen', { did, thing: thing(name) })
    await waitForAnswer()
  },
  PhoneCameraMotionSettingScreen: ({ open, thing }) =>
    open('PhoneCameraMotionSettingScreen', { thing: thing('Old phone') }),
  IOTCameraScheMotionScreen: async ({ open }) => {
    open('IOTCameraScheMotionScreen', { did, title: I18n.t('CAMERA_MOTION_TIME') })
    await waitForAnswer()
  },
  IOTCameraLocalRecordSettingScreen: async ({ open, thing }) => {
    open('IOTCameraLocalRecordSettingScreen', { did, thing: thing(name) })
    await waitForAnswer()
  },
  PhoneCameraLocalRecordSettingScreen: ({ open, thing }) =>
    open('PhoneCameraLocalRecordSettingScreen', { thing: thing('Old phone') }),
  IOTCameraRECModeScreen: async ({ open }) => {
    open('IOTCameraRECModeScreen', { did })
    await waitForAnswer()
  },
  IOTCameraScheduleRECScreen: async ({ open }) => {
    open('IOTCameraScheduleRECScreen', { did, title: I18n.t('SCHEDULE_REC') })
    await waitForAnswer()
  },
} satisfies Shots
