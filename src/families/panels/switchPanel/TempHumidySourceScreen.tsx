/*
 * A source is a pair of `tempsource` and `deviceid`, and the page compares the pair in use with
 * the one picked here. Picking a row only changes the draft; the page's `save` sends it through
 * `bind`, which waits for the change. Forgetting the Bluetooth sensor is the exception, as it acts
 * at once and then binds the panel's own sensor. A source that has left the home can be replaced
 * by saving without any pick.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { getThingPicture } from '../../../things/cards/parts'
import { describeSilence } from '../../../things/model/stateAge'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Bluetooth, Thermometer } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { bindSource } from './bindSource'
import { findTemperatureSensors, getSource, type Source, sources } from './source'

const askToForget = (text: 'DELETE_GUIV_79H_VNB_TIPTEXT' | 'CONFIRM_DELETE_GUIV_79H_VNB_TIPTEXT') =>
  DialogUtil.askWarnDialog({ title: I18n.t(text), cancelText: I18n.t('CANCEL'), confirmText: I18n.t('FORGET_IT') })

/** Chooses where the panel gets its temperature from: itself, another device, or a small Bluetooth sensor. */
export default observer(function TempHumidySourceScreen(props: ScreenProps<'TempHumidySourceScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)!
  const now = getSource(thing, protocol)
  // Undefined means that nothing was picked here, so the mark follows the source that the panel
  // reports.
  const [chosenHere, choose] = useState<Source>()
  const chosen = chosenHere ?? now
  // Both fields are needed: the built-in and the Bluetooth row share the panel's `deviceid`, while
  // the external devices share one `tempsource`.
  const isPicked = ({ tempsource, deviceid }: Source) =>
    tempsource === chosen.tempsource && deviceid === chosen.deviceid
  // Picking another row and then the current one again leaves nothing to save, although
  // `chosenHere` is still set.
  const isChanged =
    chosenHere !== undefined && !(chosenHere.tempsource === now.tempsource && chosenHere.deviceid === now.deviceid)
  const mayPair = DeviceFunctionCreator.isSupportBleTempHumidySource(thing)
  // A reported state of 1 counts only if this panel supports such a sensor.
  const isPaired = mayPair && protocol.bleSensorState === 1

  // After a success the draft is dropped and the mark follows the panel again. After a failure the
  // pick stays, so it can be saved once more.
  const bind = async (source: Source) => {
    const isDone = await awaitChange(bindSource(thing, source))
    if (isDone) choose(undefined)
    return isDone
  }
  const own = { tempsource: sources.builtIn, deviceid: thing.deviceid }
  // Both questions must be confirmed, and declining the first skips the second.
  const forget = async () => {
    if (
      !(await askToForget('DELETE_GUIV_79H_VNB_TIPTEXT')) ||
      !(await askToForget('CONFIRM_DELETE_GUIV_79H_VNB_TIPTEXT'))
    )
      return
    // The order matters: the panel's own sensor is bound only after the removal was accepted, so a
    // failed removal leaves the source as it was.
    if (await sendSetting(thing, protocol.getDeleteBleSensorParams())) await bind(own)
  }
  // These devices fill the rows and also tell whether the source is lost. Its absence counts only
  // once `isKnownWhole` is true; before that, a device that hasn't loaded yet would look lost.
  const measuring = findTemperatureSensors()
  /** Whether the chosen sensor has left the home. */
  const isLost =
    ThingsStore.isKnownWhole &&
    now.tempsource === sources.device &&
    !measuring.some(({ deviceid }) => deviceid === now.deviceid)
  const toRow = (source: Source) => ({ picked: isPicked(source), onPress: () => choose(source) })
  return (
    <Page
      navigation={navigation}
      title={I18n.t('TEMP_HUMI_DISPLAY')}
      draft={{
        isChanged,
        canSave: isLost,
        // A pick made here comes first. With no pick, a lost source is replaced by the panel's own
        // sensor, for which `canSave` allows saving although `isChanged` is false.
        save: () => bind(chosenHere ?? (isLost ? own : now)),
      }}
    >
      <Group title={I18n.t('FROM_BUILT_IN_SENSOR')} note={I18n.t('DISPLAY_TEMPERATURE_DETECT_BY_ITSELF')}>
        <Row icon={Thermometer} name={I18n.t('BUILT_IN_SENSOR')} {...toRow(own)} />
      </Group>
      <Group
        title={I18n.t('FROM_EXTERNAL_SENSORS')}
        note={I18n.t('DISPLAY_TEMPERATURE_HUMIDITY_DETECTED_EXTERNAL_SENSORS')}
      >
        {measuring.map((device) => (
          <Row
            key={device.deviceid}
            icon={getThingPicture(device)}
            name={device.name}
            description={describeSilence(device)}
            {...toRow({ tempsource: sources.device, deviceid: device.deviceid })}
          />
        ))}
        {isPaired && (
          <Row
            icon={Bluetooth}
            name={I18n.t('GUIV_79H_VNB')}
            {...toRow({ tempsource: sources.bluetooth, deviceid: thing.deviceid })}
          />
        )}
      </Group>
      {mayPair && (
        <Group>
          {isPaired ? (
            <Row name={I18n.t('FORGET_UJ_SENSOR')} danger onPress={() => void forget()} />
          ) : (
            <Row
              name={I18n.t('CONNECT_UJ_SENSOR')}
              onPress={() => navigation.push('ConnectBluDeviceScreen', { thing })}
            />
          )}
        </Group>
      )}
    </Page>
  )
})
