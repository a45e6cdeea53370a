import { observer } from 'mobx-react-lite'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenProps } from '../../../core/module'
import type { Result } from '../../../core/result'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../things/model/askCloud'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

type Notice = readonly [key: string, name: TextKey]
const door: readonly Notice[] = [
  ['openNotify', 'SENSOR_PUSH_OPEN'],
  ['closeNotify', 'SENSOR_PUSH_CLOSE'],
  ['removeNotify', 'SENSOR_PUSH_REMOVE'],
]
const motion: readonly Notice[] = [
  ['motionNotify', 'SENSOR_PUSH_MOTION'],
  ['lightNotify', 'SENSOR_PUSH_LIGHT'],
]

function getNotices(thing: Thing): readonly Notice[] {
  const { isSupportWifiMotionPush, isSupportDoorSensorPush } = thing.template.settingTemplate
  if (isSupportWifiMotionPush) return DeviceFunctionCreator.isSupportPhotosensitive(thing) ? motion : motion.slice(0, 1)
  return isSupportDoorSensorPush ? door : door.slice(0, 2) // the older magnet doesn't feel that it is taken off
}

/** The switch waits for the cloud and stays as it was after a failure. */
async function keep(thing: Thing, key: string, isOn: boolean): Promise<boolean> {
  const settings = { [key]: Number(isOn) }
  const reply = await ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings }).catch(
    (error: unknown) => error as Result,
  )
  if (reply?.error !== 0) {
    HttpErrorCodes.interceptorWithV2(reply, { defaultHandler: () => toast('OPERATE_FAIL') })
    return false
  }
  ;(findCurrent(thing) ?? thing).updateUserSettings(settings)
  return true
}

/** What of a sensor is worth a notice on the phone. */
export default observer(function PushSettingScreen({ navigation, route }: ScreenProps<'DoorSensorPushSettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('SENSOR_PUSH'))
  return (
    <Page>
      <Group title={I18n.t('SENSOR_PUSH_TITLE')} note={I18n.t('SENSOR_PUSH_NOTE')}>
        {getNotices(thing).map(([key, name]) => (
          <Row
            key={key}
            name={I18n.t(name)}
            on={thing.userSetting[key] === 1}
            onToggle={(isOn) => keep(thing, key, isOn)}
          />
        ))}
      </Group>
    </Page>
  )
})
