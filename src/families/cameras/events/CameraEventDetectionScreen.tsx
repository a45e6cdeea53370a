/*
 * Shows whether a sensor's event starts this camera's recording, switches that rule on or off, and
 * opens the page where the sensor is chosen. What it shows comes from the rule stored on the
 * camera's Thing, not from local state, so the page follows whatever rule.ts stores there. Both
 * changes wait for the card check to end and run through succeeds, which turns a thrown failure
 * into a message and the answer false. The choice page gets a callback from here, so the request
 * to the cloud is still made by this screen's code.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { tellCloudFailure } from '../../../things/changes/stored'
import { useFresh } from '../../../things/changes/useFresh'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { describeMissing, reliesOn } from '../../../things/model/reliesOn'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { SensorEvent } from '../../../things/scenes/deviceScenes'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { ownersOnly } from '../settings/ownersOnly'
import { readCard } from '../shared/readCard'
import { chooseSensor, getRule, getSensorInfo, isRuleOn, readRule, type SensorInfo, switchRule } from './rule'

const tag = 'CameraEventDetectionScreen '
const cardTimeout = 3000

/** Asks the camera for the state of its storage card. True once it has answered, or the time for this is over. */
function useCardCheck(did: string): boolean {
  const [isOver, setOver] = useState(false)
  useEffect(() => {
    // Without a did there is no camera to ask, so the result stays false. The effect runs again as
    // soon as a did arrives.
    if (!did) return undefined
    // The cleanup clears this flag, so an answer that comes after the page has closed, or for an
    // earlier did, sets no state.
    let isWanted = true
    // The catch comes before the then, so a failed read also ends in setOver(true). In the other
    // order a camera with an unreadable card would keep its controls blocked.
    void readCard(did, undefined, cardTimeout)
      .catch((error) => LogUtil.info(tag, 'card not read ', nameFailure(error))) // settings can be changed all the same
      .then(() => isWanted && setOver(true))
    return () => void (isWanted = false)
  }, [did])
  return isOver
}

/** Waits for the work. If it fails, tells the user and returns false. */
async function succeeds(name: string, work: Promise<void>): Promise<boolean> {
  try {
    // Has to be awaited inside the try: if the promise were returned as it is, its rejection would
    // bypass the catch.
    await work
    return true
  } catch (error) {
    LogUtil.warn(tag, name, ' ', nameFailure(error))
    tellCloudFailure(error)
    // On false the choice page stays open, so the user can try again with the same choice.
    return false
  }
}

/** Lets a sensor of the home start the camera's recording. */
export default observer(function CameraEventDetectionScreen(props: ScreenProps<'CameraEventDetectionScreen'>) {
  const { navigation, route } = props
  const camera = useCurrentThing(route.params.thing, navigation)
  const did = stateOf(camera, IOT_CAMERA_PROTOCOL)?.did ?? ''
  const canSet = useCardCheck(did)
  // The outer function is useState's initializer and runs once, so refresh stays the same function
  // in every render.
  const [refresh] = useState(() => () => readRule(camera).catch(() => undefined)) // keeps the known rule if this fails
  useFresh(refresh)
  // the cloud hasn't sent the data for the direct link yet
  const disabledWithoutLink = { disabled: !did, onDisabled: () => toast('CUSTOM_CAMERA_CHECK_DEVICE_STATUS') }
  const disabledForGuests = ownersOnly(camera)
  // Without a did no check is running, so the controls show as disabled rather than as busy
  // without end.
  const busy = Boolean(did) && !canSet
  const sernor = getSensorInfo(camera)
  const sensor = ThingsStore.findDeviceEntityById(sernor?.deviceid ?? '') // it may be in another home
  const trigger = sensor?.template.deviceSceneTemplate?.deviceFeatureSceneTrigger?.deviceSceneTriggerProtocol

  const onSubmitDeviceInfo = (info: SensorInfo, event: SensorEvent) =>
    succeeds('choose', chooseSensor(camera, info, event))
  const openSensorChoice = () => {
    // Passes the current choice only if its sensor was found. Otherwise the choice page opens as
    // if nothing had been chosen yet.
    if (canSet) navigation.push('CameraEventDeviceInfoScreen', { onSubmitDeviceInfo, sernor: sensor && sernor })
  }
  const toggleRule = async (isOn: boolean) => {
    if (!canSet) return
    // A function rather than a value, because the answer has to be worked out again after refresh
    // has stored the cloud's rule.
    const hasRule = () => Boolean(getRule(toCurrent(camera))?.['sceneId'])
    if (!hasRule()) await refresh() // another phone may have made one
    // A failed refresh is swallowed, so this message also appears when the cloud couldn't be read
    // and no rule is known here.
    if (!hasRule()) return toast('SELECT_SENSOR_AS_TRRI_PLZ')
    await succeeds('switch', switchRule(camera, isOn))
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('EVENT_DETECTION')}
      bottom={
        !sensor && <AddButton busy={busy} onPress={openSensorChoice} {...disabledWithoutLink} {...disabledForGuests} />
      }
    >
      <Group note={I18n.t('EXP_TRIGGER_VIDEO_DOOR_SENSOR')}>
        <Row
          name={I18n.t('EVENT_DETECTION')}
          description={I18n.t('DEVICE_EVENT_TIPS')}
          on={isRuleOn(camera)}
          busy={busy}
          {...disabledWithoutLink}
          {...disabledForGuests}
          onToggle={toggleRule}
        />
      </Group>
      {sensor && (
        <Group title={I18n.t('SENSOR_SETTING')} note={isRuleOn(camera) && describeMissing(reliesOn([sensor]))}>
          <Row
            name={sensor.name}
            icon={DeviceHelper.getDeviceIconByUiid(sensor.uiid, sensor.deviceid)}
            description={sernor && trigger?.getTriggerDesc(sernor.expression, sensor)}
            busy={busy}
            onPress={openSensorChoice}
            {...disabledWithoutLink}
            {...disabledForGuests}
          />
        </Group>
      )}
    </Page>
  )
})
