import type { NativeFile } from '../http/sim'
import { storesAs, reads, times, withCamera } from './cameras/ask'
import { getCameras } from './cameras/Camera'
import { getCardRecords } from './cameras/cardRecords'

// Settings, plans and card of cameras that phones reach directly. The cloud doesn't know them.

const refused = '3'
/** After a format, so many questions for the card's state are answered with "formatting". */
const formatQuestions = 2

const settings: NativeFile[string] = {
  getMotionStatus: reads('motion'),
  setMotionStatus: storesAs('motion', ([, motionStatus, warningStatus]) => ({ motionStatus, warningStatus })),
  getDeviceInfo: withCamera((camera) => {
    if (camera.formatting > 0) {
      camera.formatting--
      return { state: 4, total: 0, free: 0 }
    }
    const state = camera.settings['cardState']
    return { state, total: state === 1 ? 0 : 30_433, free: getCardRecords(camera).length ? 21_880 : 30_420 }
  }),
  getLocalRecordStatus: reads('isRecording'),
  setLocalRecordStatus: storesAs('isRecording', ([, isOn]) => (isOn ? '1' : '0')),
  makeDiskFormat: withCamera((camera) => {
    camera.formatting = camera.faults.formatsForEver ? Number.POSITIVE_INFINITY : formatQuestions
    camera.cardRecords = []
    return '0'
  }),
  getRecordList: withCamera(getCardRecords),
  rebootCamera: withCamera((camera) => camera.cut(15_000)),
  getCameraVolume: reads('volumes'),
  setSpeakerVolume: withCamera((camera, { args: [speakerVolume] }) => {
    camera.settings['volumes'] = { ...camera.settings['volumes'], speakerVolume }
    camera.showSettings()
  }),
  setMicVolume: withCamera((camera, { args: [micVolume] }) => {
    camera.settings['volumes'] = { ...camera.settings['volumes'], micVolume }
    camera.showSettings()
  }),
  getEnvironmentalModel: reads('frequency'),
  setEnvironmentalModel: withCamera((camera, { args: [mode] }) => {
    camera.settings['frequency'] = mode
    camera.showSettings()
  }),
  getTimeZone: reads('zone'),
  setTimeZone: storesAs('zone', ([, timeZoneHour, timeZoneMinu]) => ({ timeZoneHour, timeZoneMinu })),
  getRTSPInfo: reads('rtsp'),
  setRTSPInfo: storesAs('rtsp', ([, info]) => info),
  getRTSPUserPwd: withCamera((camera) => ({ newPwd: camera.settings['rtspPassword'] })),
  setRTSPUserPwd: storesAs('rtspPassword', ([, password]) => password),
  getVideoPixel: withCamera((_, { args: [, stream] }) =>
    stream === 0 ? { VideoWidth: 1920, VideoHeight: 1080 } : { VideoWidth: 640, VideoHeight: 360 },
  ),
  getTimerPlan: reads('plans'),
  setTimerPlan: storesAs('plans', ([, plan]) => [plan]),
  deleteTimerPlan: storesAs('plans', () => []),
  getMotionDetectPlan: reads('motionPlans'),
  setMotionDetectPlan: storesAs('motionPlans', ([, days]) =>
    days.map((day: object, index: number) => ({ index, ...day })),
  ),
}

/** Writes answer a refusal with a code; reads fail. */
const isWrite = (operation: string) => !operation.startsWith('get')
/** Lets an operation fail as set on the panel. */
const mayFail =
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

const file: NativeFile = {
  CustomCameraModule: Object.fromEntries(
    Object.entries(settings).map(([operation, work]) => [operation, mayFail(operation, work)]),
  ),
}
export default file
