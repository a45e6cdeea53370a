/*
 * This is a step of the thermostat's setup: it finds the devices that fit, lets the user pick one
 * and, where needed, a channel, and hands both on to `SelectTemperatureMode`. Nothing is sent to
 * the panel here. Which types fit is asked through `useBindable` for the panel's firmware, and the
 * list stays empty until that answer is there.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { getThingPicture } from '../../../things/cards/parts'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { Spinner } from '../../../ui/small/Spinner'
import { BIND_TYPE, type BindType, supportBindMiravo } from './bindable'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** The types of devices that a panel can use; undefined until the cloud has answered. */
export function useBindable(panel: Thing, kind: BindType): readonly number[] | undefined {
  // Undefined and an empty list mean different things to the page: the first shows a spinner, the
  // second the text that no device fits.
  const [uiids, setUiids] = useState<readonly number[]>()
  const { fwVersion } = panel
  useEffect(() => {
    // Each run of the effect has its own flag, set by its cleanup. If `fwVersion` changes while
    // the first question is still open, the late answer to it is dropped and can't overwrite the
    // newer one.
    let isOver = false
    void supportBindMiravo(kind, fwVersion).then((known) => !isOver && setUiids(known))
    return () => void (isOver = true)
  }, [kind, fwVersion])
  return uiids
}

/** Chooses the device that the panel's thermostat switches. */
export default observer(function SelectTaskDevice({ navigation, route }: ScreenProps<'SelectTaskDevice'>) {
  const panel = useCurrentThing(route.params.thing, navigation)
  const uiids = useBindable(panel, BIND_TYPE.BIND_THERMOSTAT)
  const isFit = (one: Thing) => uiids?.includes(one.uiid) && hasFreeChannels(one) // a relay that drives a motor can't heat
  const things = ThingsStore.filterMyDeviceEntity().filter(isFit)
  // Without a bound device this is undefined, so no row is marked as picked.
  const now = stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.HMI_ATCDevice?.id

  const chooseDevice = async (thing: Thing) => {
    const channels = DeviceHelper.getOutlets(thing).map((id) => ({
      id,
      name: DeviceHelper.getDeviceChannelName(thing, id),
    }))
    // A device with one channel or none gets outlet 0 without a question. With two or more, the
    // sheet returns the id of the chosen channel.
    const outlet = channels.length > 1 ? await chooseInSheet({ title: thing.name, choices: channels }) : 0
    // The test is for undefined and not for a falsy value, because 0 is a valid outlet. The focus
    // is checked because the user may have left the page while the sheet was open.
    if (outlet === undefined || !navigation.isFocused()) return
    // `routKey` travels on to the last step, which hands it to `closeFrom`. An earlier page can
    // pass its own key; otherwise this page's key is used.
    const { routKey = route.key, opens } = route.params
    navigation.push('SelectTemperatureMode', {
      thing: panel,
      task: { id: thing.deviceid, outlet },
      routKey,
      opens,
    })
  }
  return (
    <Page navigation={navigation} title={I18n.t('THERMOSTAT')} scrolls={false}>
      <RowList
        data={things}
        getKey={({ deviceid }) => deviceid}
        getTitle={(thing) => (thing === things[0] ? I18n.t('THERMOSTAT_DEVICE') : undefined)}
        renderRow={(thing) => (
          <Row
            icon={getThingPicture(thing)}
            name={thing.name}
            picked={thing.deviceid === now}
            onPress={() => void chooseDevice(thing)}
          />
        )}
        extraData={now}
        note={I18n.t('THERMOSTAT_DEVICE_NOTE')}
        empty={
          uiids ? (
            <NoDevices
              drawing="noDevices"
              title={I18n.t('THERMOSTAT_NO_DEVICE')}
              desc={I18n.t('THERMOSTAT_DEVICE_NOTE')}
            />
          ) : (
            <Spinner />
          )
        }
      />
    </Page>
  )
})
