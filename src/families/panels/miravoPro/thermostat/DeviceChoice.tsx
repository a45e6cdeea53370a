import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { NoDevices } from '../../../../things/cards/NoDevices'
import { getThingPicture } from '../../../../things/cards/parts'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { describeSilence } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { WholeHome } from '../../../../things/model/wholeHome'
import { loadSceneTypes } from '../../../../things/templates/later'
import type { Params } from '../../../../things/templates/template'
import { Row } from '../../../../ui/page/Row'
import { RowList } from '../../../../ui/page/RowList'
import { createOnParams, findOnParams, findSwitchable, type OperationValue, readOnSwitches } from './operated'

/** Channels by the device that has them, in the order in which they were chosen. */
export type ChosenChannels = ReadonlyMap<string, readonly number[]>

/** The channels that these params switch on; all channels of the device if the params name none. */
function readOutlets(device: Thing, params: Params = {}): number[] {
  const on = readOnSwitches(params)
  return on.length || Array.isArray(params['switches'])
    ? on.map(({ outlet }) => Number(outlet))
    : DeviceHelper.getOutlets(device)
}
/**
 * The channels that an existing thermostat switches, without devices that have left the home. Needs the whole home: a
 * device that hasn't loaded yet isn't gone.
 */
export const readChosen = (home: WholeHome, ids: readonly string[], operationValue: unknown): ChosenChannels =>
  new Map(
    ids.flatMap((id) => {
      const device = home.find(({ deviceid, groupThing }) => deviceid === id && !groupThing)
      return device ? [[id, readOutlets(device, findOnParams(id, operationValue))] as const] : []
    }),
  )
/** The params that switch on the chosen channels, as the scenes of a thermostat need them. */
export const createOperationValue = (chosen: ChosenChannels): OperationValue[] =>
  [...chosen].flatMap(([deviceid, outlets]) => {
    const device = ThingsStore.findDeviceEntityById(deviceid)
    return device ? { deviceid, value: createOnParams(device, [...outlets])! } : []
  })

/** The channels that the user has ticked or unticked, by device and channel ("10001a 0"). */
export type Touched = ReadonlyMap<string, boolean>
/** The chosen channels after the user's changes. New devices come last. */
export function withTouched(known: ChosenChannels, touched: Touched): ChosenChannels {
  const chosen = new Map(known)
  for (const [key, isOn] of touched) {
    const [id = '', outlet] = key.split(' ')
    const others = (chosen.get(id) ?? []).filter((one) => one !== Number(outlet))
    const next = isOn ? [...others, Number(outlet)].sort((a, b) => a - b) : others
    if (next.length) chosen.set(id, next)
    else chosen.delete(id)
  }
  return chosen
}

interface Props {
  panel: Thing
  chosen: ChosenChannels
  onTouch(device: string, outlet: number, isOn: boolean): void
}
/** A device to choose, or one of its channels. */
interface Choice {
  device: Thing
  outlet: number
  /** Whether the device has several channels. */
  isChannel: boolean
}

/**
 * The devices and channels to choose from: likely devices first, those with several channels last. Slow in a large
 * home.
 */
function findChoices(panel: Thing, chosen: ChosenChannels): Choice[] {
  const isLikely = (device: Thing) => chosen.has(device.deviceid) || device.family.roomid === panel.family.roomid
  const all = findSwitchable(panel)
    .sort((a, b) => Number(isLikely(b)) - Number(isLikely(a)))
    .map((device) => ({ device, outlets: DeviceHelper.getOutlets(device) }))
  const toChoices = (isChannel: boolean): Choice[] =>
    all
      .filter(({ outlets }) => outlets.length > 1 === isChannel)
      .flatMap(({ device, outlets }) => (isChannel ? outlets : [0]).map((outlet) => ({ device, outlet, isChannel })))
  return [...toChoices(false), ...toChoices(true)]
}

/**
 * Chooses the devices that a thermostat switches; of a device with several channels, each can be chosen alone. For a
 * page that doesn't scroll itself.
 */
export const DeviceChoice = observer(function DeviceChoice({ panel, chosen, onTouch }: Props) {
  const [chosenAtFirst] = useState(chosen)
  const { deviceid } = panel
  const { thingsList } = ThingsStore
  const [isReady, setReady] = useState(false)
  useEffect(() => void loadSceneTypes(ThingsStore.filterMyDeviceEntity()).then(() => setReady(true)), [])
  // oxlint-disable-next-line react/exhaustive-deps -- a reload makes new records, a report doesn't
  const choices = useMemo(() => (isReady ? findChoices(panel, chosenAtFirst) : []), [isReady, deviceid, thingsList])
  const renderRow = ({ device, outlet, isChannel }: Choice) => {
    const isPicked = Boolean(chosen.get(device.deviceid)?.includes(outlet))
    return (
      <Row
        icon={getThingPicture(device)}
        name={isChannel ? DeviceHelper.getDeviceChannelName(device, outlet) : device.name}
        description={describeSilence(device)}
        several
        picked={isPicked}
        onPress={() => onTouch(device.deviceid, outlet, !isPicked)}
      />
    )
  }
  return (
    <RowList
      data={choices}
      getKey={({ device, outlet }) => `${device.deviceid} ${outlet}`}
      getTitle={({ device, outlet, isChannel }) => (isChannel && outlet === 0 ? device.name : undefined)}
      renderRow={renderRow}
      extraData={chosen}
      note={I18n.t('ACTION_DEVICE_NOTE')}
      empty={isReady ? <NoDevices drawing="noDevices" title={I18n.t('ACTION_DEVICE_NONE')} /> : undefined}
    />
  )
})
