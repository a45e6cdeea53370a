import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { settingOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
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

const readNotice = (value: unknown): number => Number(value === 1)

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
            on={readNotice(thing.userSetting[key])}
            onToggle={(isOn) => settingOf(thing, key, readNotice).change(() => Number(isOn))}
          />
        ))}
      </Group>
    </Page>
  )
})
