/*
 * What the page shows hangs on `findTask`: with a result there are the device's row and the button
 * to remove it, without one only the row to choose a device. The row's value prefers the text
 * about the device's silence to on or off. Removal asks first, then clears the setting on the
 * panel and deals with the former device, while a change is left to the setup that starts at
 * `SelectTaskDevice`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { describeSilence } from '../../../things/model/stateAge'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { switchOffTaskAfter, findTask, isTaskOn, nameTask } from './task'

/** Shows the device that a panel's thermostat switches. It can be replaced or removed. */
export default observer(function ShowHMIThermostatLinkDeviceScreen(
  props: ScreenProps<'ShowHMIThermostatLinkDeviceScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  const found = protocol && findTask(protocol)
  // `name` is set exactly when `found` is, and the places that use it with `!` are reached only
  // then.
  const name = found && nameTask(found.thing, found.task.outlet)
  const removeDevice = async () => {
    const isSure = await DialogUtil.askWarnDialog({
      title: I18n.t('THERMOSTAT_REMOVE', { name: name! }),
      desc: I18n.t('THERMOSTAT_REMOVE_NOTE'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('THERMOSTAT_REMOVE_SHORT'),
      isDanger: true,
    })
    // The device is cleared by sending an empty object.
    const sendRemoval = () => sendSetting(thing, { HMI_ATCDevice: {} }, { onSuccess: () => undefined })
    // `found` is the one from the render of the press, so the former task is still at hand after
    // the setting has been emptied. The page closes only if the user agreed and the whole step
    // succeeded.
    if (isSure && (await switchOffTaskAfter(found!.task, sendRemoval))) closePage(navigation)
  }
  // This page's key goes along as `routKey`, so the setup's last step closes from here and not
  // just from the list of devices.
  const openDeviceChoice = () => navigation.push('SelectTaskDevice', { thing, routKey: route.key })
  return (
    <Page
      navigation={navigation}
      title={I18n.t('THERMOSTAT_DEVICE')}
      bottom={found && <DangerButton name={I18n.t('THERMOSTAT_REMOVE_SHORT')} onPress={() => void removeDevice()} />}
    >
      {found && (
        <Group>
          <Row
            icon={getThingPicture(found.thing)}
            name={name!}
            description={I18n.t(found.task.type === 'cool' ? 'THERMOSTAT_COOLS' : 'THERMOSTAT_HEATS')}
            value={describeSilence(found.thing) || I18n.t(isTaskOn(found.thing, found.task.outlet) ? 'ON' : 'OFF')}
          />
        </Group>
      )}
      <Group>
        <Row name={I18n.t(found ? 'THERMOSTAT_CHANGE' : 'THERMOSTAT_CHOOSE')} onPress={openDeviceChoice} />
      </Group>
    </Page>
  )
})
