import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n } from '../../../core/texts/I18n'
import { CustomCameraModule } from '../../../native/cameras'
import { tellCloudFailure } from '../../../things/changes/stored'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { SensorEvent } from '../../../things/scenes/deviceScenes'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { cameraRead } from '../shared/cameraCalls'
import { chooseSensor, getRule, getSensorInfo, isRuleOn, readRule, type SensorInfo, switchRule } from './rule'

const tag = 'CameraEventDetectionScreen '
const checkTime = 3000

/** Nothing can be changed before the camera has said how its card is, or has kept silent twice. */
function useCardCheck(did: string): boolean {
  const [isOver, setOver] = useState(false)
  useEffect(() => {
    if (!did) return undefined
    let isWanted = true
    const ask = () => cameraRead(() => CustomCameraModule.getDeviceInfo(did), checkTime)
    const isLate = (error: Error) => error?.message === 'timeout'
    void ask()
      .catch((error: Error) => (isLate(error) && isWanted ? ask() : undefined))
      .catch((error) => LogUtil.info(tag, 'no word of its card ', nameFailure(error))) // which keeps nobody from choosing
      .then(() => isWanted && setOver(true))
    return () => void (isWanted = false)
  }, [did])
  return isOver
}

/** What has failed is told; the page keeps what is true. */
async function told(name: string, work: Promise<void>): Promise<boolean> {
  try {
    await work
    return true
  } catch (error) {
    LogUtil.warn(tag, name, ' ', nameFailure(error))
    tellCloudFailure(error)
    return false
  }
}

/** Lets a camera record when a sensor of the home notices something. */
export default observer(function CameraEventDetectionScreen(props: ScreenProps<'CameraEventDetectionScreen'>) {
  const { navigation, route } = props
  const camera = useCurrentThing(route.params.thing, navigation)
  const did = stateOf(camera, IOT_CAMERA_PROTOCOL)?.did ?? ''
  const canSet = useCardCheck(did)
  useWhenBack(navigation, () => readRule(camera).catch(() => undefined)) // what is known stays
  // the cloud hasn't told yet how to reach it
  const unknown = { disabled: !did, onDisabled: () => ToastUtil.showToast(I18n.t('CUSTOM_CAMERA_CHECK_DEVICE_STATUS')) }
  const busy = Boolean(did) && !canSet
  const sernor = getSensorInfo(camera)
  const sensor = sernor && ThingsStore.findDeviceEntityById(sernor.deviceid)
  const trigger = sensor?.template.deviceSceneTemplate?.deviceFeatureSceneTrigger?.deviceSceneTriggerProtocol

  const onSubmitDeviceInfo = (info: SensorInfo, event: SensorEvent) => told('choose', chooseSensor(camera, info, event))
  const choose = () => {
    if (canSet) navigation.push('CameraEventDeviceInfoScreen', { onSubmitDeviceInfo, sernor: sensor && sernor })
  }
  const toggle = async (isOn: boolean) => {
    if (!canSet) return
    if (!getRule(camera)?.['sceneId'] || !sensor) return ToastUtil.showToast(I18n.t('SELECT_SENSOR_AS_TRRI_PLZ'))
    await told('switch', switchRule(camera, isOn))
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('EVENT_DETECTION')}
      bottom={!sensor && <MainButton name={I18n.t('ADD')} busy={busy} onPress={choose} {...unknown} />}
    >
      <Group note={I18n.t('EXP_TRIGGER_VIDEO_DOOR_SENSOR')}>
        <Row
          name={I18n.t('EVENT_DETECTION')}
          description={I18n.t('DEVICE_EVENT_TIPS')}
          on={isRuleOn(camera) && Boolean(sensor)}
          busy={busy}
          {...unknown}
          onToggle={toggle}
        />
      </Group>
      {sensor && (
        <Group title={I18n.t('SENSOR_SETTING')}>
          <Row
            name={sensor.name}
            icon={DeviceHelper.getDeviceIconByUiid(sensor.uiid, sensor.deviceid)}
            description={trigger?.getTriggerDesc(sernor.expression, sensor)}
            onPress={choose}
          />
        </Group>
      )}
    </Page>
  )
})
