import type { NativeFile } from '../http/sim'
import { returnsSetting, storesSetting, times, withCamera } from './cameras/ask'
import { getCameras } from './cameras/Camera'
import { getCardRecords } from './cameras/cardRecords'

// Settings, plans and card of cameras that phones reach directly. The cloud doesn't know them.

/** The answer to a refused change. */
const refused = '3'
/** After a format, the app gets "formatting" so many times when it asks for the card's state. */
const formatAnswers = 2

/** Operations that read and change the settings, and the card. */
const settings: NativeFile[string] = {
  /** How easily the camera detects movement, and whether it sends notices. */
  getMotionStatus: returnsSetting('motion'),
  setMotionStatus: storesSetting('motion', ([, motionStatus, warningStatus]) => ({ motionStatus, warningStatus })),
  /** The state and size of the storage card. */
  getDeviceInfo: withCamera((camera) => {
    if (camera.formatting > 0) {
      camera.formatting--
      return { state: 4, total: 0, free: 0 }
    }
    const state = camera.settings['cardState']
    return { state, total: state === 1 ? 0 : 30_433, free: getCardRecords(camera).length ? 21_880 : 30_420 }
  }),
  /** Whether the camera records to its card. */
  getLocalRecordStatus: returnsSetting('isRecording'),
  setLocalRecordStatus: storesSetting('isRecording', ([, isOn]) => (isOn ? '1' : '0')),
  /** Formats the card. */
  makeDiskFormat: withCamera((camera) => {
    camera.formatting = camera.faults.formatsForEver ? Number.POSITIVE_INFINITY : formatAnswers
    camera.cardRecords = []
    return '0'
  }),
  /** The recordings on the card. */
  getRecordList: withCamera(getCardRecords),
  rebootCamera: withCamera((camera) => camera.cut(15_000)),
  /** The volume of the camera's loudspeaker and microphone. */
  getCameraVolume: returnsSetting('volumes'),
  setSpeakerVolume: withCamera((camera, { args: [speakerVolume] }) => {
    camera.settings['volumes'] = { ...camera.settings['volumes'], speakerVolume }
    camera.updatePanel()
  }),
  setMicVolume: withCamera((camera, { args: [micVolume] }) => {
    camera.settings['volumes'] = { ...camera.settings['volumes'], micVolume }
    camera.updatePanel()
  }),
  /** The frequency of the mains, by which the camera avoids flickering lamps. */
  getEnvironmentalModel: returnsSetting('frequency'),
  setEnvironmentalModel: withCamera((camera, { args: [mode] }) => {
    camera.settings['frequency'] = mode
    camera.updatePanel()
  }),
  getTimeZone: returnsSetting('zone'),
  setTimeZone: storesSetting('zone', ([, timeZoneHour, timeZoneMinu]) => ({ timeZoneHour, timeZoneMinu })),
  /** The settings for other players on the local network (RTSP), and the password for these. */
  getRTSPInfo: returnsSetting('rtsp'),
  setRTSPInfo: storesSetting('rtsp', ([, info]) => info),
  getRTSPUserPwd: withCamera((camera) => ({ newPwd: camera.settings['rtspPassword'] })),
  setRTSPUserPwd: storesSetting('rtspPassword', ([, password]) => password),
  /** The size of the picture in the large stream (0) and the small one. */
  getVideoPixel: withCamera((_, { args: [, stream] }) =>
    stream === 0 ? { VideoWidth: 1920, VideoHeight: 1080 } : { VideoWidth: 640, VideoHeight: 360 },
  ),
  /** When the camera records to its card. */
  getTimerPlan: returnsSetting('plans'),
  setTimerPlan: storesSetting('plans', ([, plan]) => [plan]),
  deleteTimerPlan: storesSetting('plans', () => []),
  /** When the camera watches for movement. */
  getMotionDetectPlan: returnsSetting('motionPlans'),
  setMotionDetectPlan: storesSetting('motionPlans', ([, days]) =>
    days.map((day: object, index: number) => ({ index, ...day })),
  ),
}

/** Whether an operation changes a setting: then a refusal has a code, while reading fails. */
const isWrite = (operation: string) => !operation.startsWith('get')
/** Wraps an operation: lets it fail as set on the panel. */
const withFaults =
  (operation: string, work: NativeFile[string][string]): NativeFile[string][string] =>
  async (call) => {
    const cameras = getCameras(call.world)
    const { faults = {} } = cameras.find(call.args[0]) ?? cameras.find(call.args[1]) ?? {}
    const { answers, only } = faults
    if (!answers || (only && only !== operation)) return work(call)
    if (faults.once) faults.answers = undefined
    await call.world.clock.pause(times.answer)
    if (answers === 'lose') await work(call)
    if (answers === 'silence' || answers === 'lose') await call.world.clock.pause(times.silence)
    if (answers === 'refuse' && isWrite(operation)) return refused
    throw new Error('the camera refuses')
  }

/** The operations that read and change the settings of a camera. */
const file: NativeFile = {
  CustomCameraModule: Object.fromEntries(
    Object.entries(settings).map(([operation, work]) => [operation, withFaults(operation, work)]),
  ),
}
export default file
