/*
 * Shows one switch for each kind of report that the sensor can make. `getNotices` picks the list
 * from the flags of the thing's template, and each `NoticeRow` gets its key and the thing. There
 * is no draft here, so the page has nothing to save in its header.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { NoticeRow } from '../../../things/settings/rows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'

/** The param that turns a notification on, and its name. */
type Notice = readonly [key: string, name: TextKey]
/**
 * The order matters: `getNotices` cuts the last entry off for the older magnet, so a new one must
 * not simply be appended.
 */
const door: readonly Notice[] = [
  ['openNotify', 'SENSOR_PUSH_OPEN'],
  ['closeNotify', 'SENSOR_PUSH_CLOSE'],
  ['removeNotify', 'SENSOR_PUSH_REMOVE'],
]
/**
 * The light notice has to stay second, as sensors without a light sensor get only the first entry.
 */
const motion: readonly Notice[] = [
  ['motionNotify', 'SENSOR_PUSH_MOTION'],
  ['lightNotify', 'SENSOR_PUSH_LIGHT'],
]

/**
 * The motion flag is checked first and the door flag second. A thing with neither is treated as
 * the older magnet and gets opening and closing.
 */
function getNotices(thing: Thing): readonly Notice[] {
  const { isSupportWifiMotionPush, isSupportDoorSensorPush } = thing.template.settingTemplate
  if (isSupportWifiMotionPush) return DeviceFunctionCreator.isSupportPhotosensitive(thing) ? motion : motion.slice(0, 1)
  return isSupportDoorSensorPush ? door : door.slice(0, 2) // the older magnet doesn't notice when it is taken off
}

/** Chooses the reports of a sensor for which phones get a notification. */
export default observer(function PushSettingScreen({ navigation, route }: ScreenProps<'DoorSensorPushSettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('SENSOR_PUSH'))
  return (
    <Page>
      <Group title={I18n.t('SENSOR_PUSH_TITLE')} note={I18n.t('SENSOR_PUSH_NOTE')}>
        {getNotices(thing).map(([key, name]) => (
          <NoticeRow key={key} name={I18n.t(name)} thing={thing} notice={key} />
        ))}
      </Group>
    </Page>
  )
})
