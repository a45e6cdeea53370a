/*
 * Lists the shots of the camera pages: each entry opens one page with sample parameters and brings
 * it into the state to be shown. Entries with a live or replayed picture then wait a fixed time,
 * and some finally press a control, named by a text key or a plain name. The order within an entry
 * matters, as a press needs the page that `open` has brought up.
 */
import { I18n } from '../../core/texts/I18n'
import type { Shots } from '../../ui/gallery/shots'

const name = 'Front door camera'
const old = 'Old phone'
const tablet = 'Porch tablet'
const doNothing = () => undefined
const page = 'IOTCameraDetailScreen'
/**
 * A plain delay of 2.5 seconds that doesn't check whether a picture has come. It is shorter than
 * the 3 seconds after which `VideoStage` fades its controls, so these are still visible when it
 * ends.
 */
const waitForPicture = () => new Promise((done) => setTimeout(done, 2500))

export default {
  'Camera: live': async ({ open, thing }) => {
    open(page, { thing: thing(name) })
    await waitForPicture()
  },
  'Camera: turned': async ({ open, thing, press }) => {
    open(page, { thing: thing(name), sendVersionCheck: true })
    await waitForPicture()
    await press('PAN_TILT')
  },
  'Phone camera: live': async ({ open, thing }) => {
    open('Uiid65_PhoneCamera_DetailScreen', { thing: thing(old) })
    await waitForPicture()
  },
  'Phone camera: turned': async ({ open, thing, press }) => {
    open('Uiid65_PhoneCamera_DetailScreen', { thing: thing(old) })
    await waitForPicture()
    await press('PAN_TILT')
  },
  PimraLiveVideoScreen: async ({ open, thing }) => {
    open('PimraLiveVideoScreen', { thing: thing(tablet) })
    await waitForPicture()
  },
  'Tablet: page': ({ open, thing }) => open('Uiid223_Pimra_App_DetailScreen', { thing: thing(tablet) }),
  VoiceCallLaunchScreen: ({ open, thing }) => open('VoiceCallLaunchScreen', { thing: thing(tablet) }),
  VoiceCallScreen: async ({ open, thing }) => {
    open('VoiceCallScreen', { thing: thing(tablet) })
    await waitForPicture()
  },
  IOTCameraInfraredSettingScreen: ({ open, thing }) => open('IOTCameraInfraredSettingScreen', { thing: thing(name) }),
  VoiceCallRecordsScreen: ({ open, thing }) => open('VoiceCallRecordsScreen', { thing: thing(tablet) }),
  // the home's list has no such cameras
  OutServiceDetailScreen: ({ open, thing }) => open('OutServiceDetailScreen', { thing: thing(name) }),
  CameraEventDetectionScreen: ({ open, thing }) => open('CameraEventDetectionScreen', { thing: thing(name) }),
  CameraEventDeviceInfoScreen: async ({ open, press }) => {
    // The page needs a callback for the chosen device; this one answers true at once and changes
    // nothing.
    open('CameraEventDeviceInfoScreen', { onSubmitDeviceInfo: async () => true })
    await press('Smoke alarm')
  },
  VerificationInputScreen: ({ open }) => open('VerificationInputScreen', { verifyCodeCallBack: doNothing }),
  OptionPickerScreen: ({ open }) =>
    open('OptionPickerScreen', {
      title: I18n.t('CAMERA_ALARM_DAY'),
      options: [I18n.t('DAY_TODAY'), I18n.t('DAY_YESTERDAY')],
      onSubmitData: doNothing,
    }),
  EzvizAndMeariReplayScreen: async ({ open }) => {
    // 86,400,000 ms are 24 hours, so the alarm is a day old whenever the shot is made.
    const alarmInfo = { id: '1', sn: '1', time: Date.now() - 86_400_000, seconds: 20, name }
    open('EzvizAndMeariReplayScreen', { alarmInfo, type: 'meari_device' })
    await waitForPicture()
  },
  ChooseBindCameraScreen: ({ open, thing }) => open('ChooseBindCameraScreen', { thing: thing('Smoke alarm') }),
} satisfies Shots
