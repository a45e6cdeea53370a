/*
 * Edits which devices a gateway sends commands to, as a draft that reaches the gateway only on
 * saving. Pressing a row records a wish for that device and moves it to the other of two groups.
 * The stored list and the wishes together decide where a device is shown, and their difference
 * decides what is saved.
 */
import { NoDevices } from '../../../things/cards/NoDevices'
import { awaitChange } from '../../../things/changes/awaitChange'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { paramsOf } from '../../../things/changes/ofThing'
import { receivesFromGateways } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Minus, Plus } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXImage } from '../../../ui/touch/QXImage'

/** The list of devices to which a gateway sends commands, as the gateway stores it. */
const subDevicesOf = (gateway: Thing) =>
  paramsOf(
    gateway,
    ['subDevices'],
    (thing) => thing.subDevices,
    (subDevices) => ({ subDevices }),
  )

/** Chooses the devices to which the gateway sends commands by Bluetooth. */
export default observer(function AddSubDeviceScreen({ navigation, route }: ScreenProps<'AddSubDeviceScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  /** The user's changes: which devices belong to the gateway. */
  const [wishes, setWishes] = useState<Readonly<Record<string, boolean>>>({})
  // Devices that can't receive from gateways are left out here, but may still be in the stored
  // list; saving keeps them.
  const devices = ThingsStore.getDevices().filter(receivesFromGateways)
  const isBound = ({ deviceid }: Thing) => thing.subDevices.some((one) => one.deviceid === deviceid)
  // `??` matters: a wish of `false` means "remove" and must win over the stored state.
  const isAdded = (one: Thing) => wishes[one.deviceid] ?? isBound(one)
  // Compares with the stored state instead of counting wishes, so pressing a device twice leaves
  // nothing to save.
  const changed = devices.filter((one) => isAdded(one) !== isBound(one))

  const save = () => {
    const added = changed.filter(isAdded).map(({ deviceid, uiid }) => ({ deviceid, uiid }))
    const isChanged = (one: { deviceid: string }) => changed.some(({ deviceid }) => deviceid === one.deviceid)
    // Works on the list as it is at the time of the change. Changed devices are first taken out,
    // then those wanted are appended, so none is entered twice. With A, B and X stored, removing A
    // and adding C gives B, X, C.
    return awaitChange(subDevicesOf(thing).change((now) => [...now.filter((one) => !isChanged(one)), ...added]))
  }
  const renderList = (title: string, isIn: boolean) => (
    <Group title={title}>
      {devices
        .filter((one) => isAdded(one) === isIn)
        .map((one) => (
          <Row
            key={one.deviceid}
            icon={getThingPicture(one)}
            name={one.name}
            arrow={false}
            control={<QXImage source={isIn ? Minus : Plus} style={{ width: 20, height: 20 }} />}
            onPress={() => setWishes({ ...wishes, [one.deviceid]: !isIn })}
          />
        ))}
    </Group>
  )
  return (
    <Page navigation={navigation} title={I18n.t('GATEWAY_CALLS')} draft={{ isChanged: changed.length > 0, save }}>
      {renderList(I18n.t('GATEWAY_CALLED'), true)}
      {renderList(I18n.t('GATEWAY_MAY_CALL'), false)}
      {!devices.length && <NoDevices drawing="noDevices" title={I18n.t('GATEWAY_NOTHING_TO_CALL')} />}
    </Page>
  )
})
