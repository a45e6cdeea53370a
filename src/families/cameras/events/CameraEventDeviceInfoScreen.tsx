/*
 * Lets the user pick a sensor and one of its events, and hands both to the caller's
 * onSubmitDeviceInfo; nothing is sent from here. The picked id and event are a draft in local
 * state, while sernor, the current choice, seeds the id and decides what counts as a change. The
 * events are offered by a component from the sensor's own template, which reports the pick through
 * setEvent. The list is split after the chosen sensor so that this component stands right below
 * its row.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { SensorEvent } from '../../../things/scenes/deviceScenes'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'

const canStartRecording = ({ template, groupThing }: Thing) =>
  !groupThing && Boolean(template.deviceSceneTemplate?.supportCameraEvent)

/** Chooses a sensor and the event that starts a recording. */
export default observer(function CameraEventDeviceInfoScreen(props: ScreenProps<'CameraEventDeviceInfoScreen'>) {
  const { navigation, route } = props
  const { onSubmitDeviceInfo, sernor } = route.params
  const styles = pageStyles.use()
  const [id, setId] = useState(sernor?.deviceid)
  const [event, setEvent] = useState<SensorEvent>()
  const isFirst = ({ deviceid }: Thing) => Number(deviceid === sernor?.deviceid)
  // filter makes a new array, so the sort leaves the store's own list alone. The current sensor
  // counts 1 and the others 0: compared as b it gives 1 - 0 = 1 and moves to the front, while
  // equal ones keep their order.
  const sensors = ThingsStore.thingsList.filter(canStartRecording).sort((a, b) => isFirst(b) - isFirst(a))
  const chosen = sensors.find(({ deviceid }) => deviceid === id)
  const picker = chosen?.template.deviceSceneTemplate?.deviceFeatureSceneTrigger

  const chooseDevice = ({ deviceid }: Thing) => {
    // Pressing the picked row again must not drop the event that was already picked for it.
    if (deviceid === id) return
    setId(deviceid)
    // An event belongs to the sensor whose picker made it, so it can't be kept for another one.
    setEvent(undefined)
  }
  const save = () =>
    chosen && event
      ? onSubmitDeviceInfo({ deviceid: chosen.deviceid, expression: event.serverStr }, event)
      : toast('SAVE_INCOMPLETE')
  // Picking the stored event again is no change. With a stored expression A, picking B on the same
  // sensor gives true, and going back to A gives false.
  const isOther = id !== sernor?.deviceid || Boolean(event && event.serverStr !== sernor?.expression)
  const isChanged = Boolean(chosen) && isOther
  const draft = { isChanged, canSave: !sernor, save }
  if (!sensors.length)
    return (
      <Page navigation={navigation} title={I18n.t('CAMERA_EVENT_CHOOSE')}>
        <NoDevices title={I18n.t('CAMERA_EVENT_NO_SENSOR')} desc={I18n.t('CAMERA_EVENT_KINDS')} />
      </Page>
    )
  // How many rows stand above the events. If the third of five sensors is chosen, 2 + 1 = 3 rows
  // come before and two after; if none is, all rows go into the first group.
  const place = chosen ? sensors.indexOf(chosen) + 1 : sensors.length
  const renderSensor = (sensor: Thing) => (
    <Row
      key={sensor.deviceid}
      name={sensor.name}
      icon={DeviceHelper.getDeviceIconByUiid(sensor.uiid, sensor.deviceid)}
      picked={sensor.deviceid === id}
      onPress={() => chooseDevice(sensor)}
    />
  )
  return (
    <Page navigation={navigation} title={I18n.t('CAMERA_EVENT_CHOOSE')} draft={draft}>
      <Group>{sensors.slice(0, place).map(renderSensor)}</Group>
      {chosen && picker && (
        <View key={id} style={styles.events}>
          <QXText role="note" accessibilityRole="header" style={styles.title}>
            {I18n.t('CAMERA_EVENT_WHEN')}
          </QXText>
          {picker.deviceSceneTriggerComp(chosen, id === sernor?.deviceid ? sernor : undefined, setEvent)}
        </View>
      )}
      <Group>{sensors.slice(place).map(renderSensor)}</Group>
    </Page>
  )
})

const pageStyles = createStyles(() => ({
  events: { gap: VerticalSize(14) },
  title: { marginHorizontal: HorizontalSize(30) },
}))
