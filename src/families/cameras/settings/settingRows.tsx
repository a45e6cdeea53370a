import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'

const getCamera = (thing: Thing) => stateOf(thing, IOT_CAMERA_PROTOCOL)
const isReachable = (thing: Thing) => Boolean(getCamera(thing)?.did)

export default [
  {
    section: 'device',
    label: 'IOT_CAMERA_MORE_SETTING',
    when: isReachable,
    ...opens('IOTCameraMoreSettingScreen', {
      params: (thing) => ({ did: getCamera(thing)?.did, model: getCamera(thing)?.model }),
    }),
  },
  {
    section: 'device',
    label: 'IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE',
    when: isReachable,
    ...opens('IOTCameraLocalRecordSettingScreen', { params: (thing) => ({ did: getCamera(thing)?.did }) }),
  },
  {
    section: 'device',
    label: 'IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE',
    when: ({ uiid }) => uiid === 65,
    ...opens('PhoneCameraLocalRecordSettingScreen'),
  },
] satisfies SettingItem[]
