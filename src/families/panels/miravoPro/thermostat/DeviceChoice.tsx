import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { isRecord, toList } from '../../../../core/util/outside'
import { getThingPicture } from '../../../../things/cards/parts'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { describeSilence } from '../../../../things/model/hearing'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Params } from '../../../../things/templates/template'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { createOnParams, findOnParams, findSwitchable, getOutlets, type OperationValue } from './operated'

/** Channels by the device that has them, in the order in which they were chosen. */
export type Chosen = ReadonlyMap<string, readonly number[]>

/** The channels that some params switch on; all of a device that doesn't name them. */
function readOutlets(device: Thing, { switches }: Params = {}): number[] {
  if (!Array.isArray(switches)) return getOutlets(device)
  return toList<Params>(switches).flatMap((one) =>
    isRecord(one) && one['switch'] === 'on' ? Number(one['outlet']) : [],
  )
}
/** What an existing thermostat switches. Who has left the home isn't in the list, so nobody could take it out. */
export const readChosen = (ids: readonly string[], operationValue: unknown): Chosen =>
  new Map(
    ids.flatMap((id) => {
      const device = ThingsStore.findDeviceEntityById(id)
      return device ? [[id, readOutlets(device, findOnParams(device, operationValue))] as const] : []
    }),
  )
export const createOperationValue = (chosen: Chosen): OperationValue[] =>
  [...chosen].flatMap(([deviceid, outlets]) => {
    const device = ThingsStore.findDeviceEntityById(deviceid)
    return device ? { deviceid, value: createOnParams(device, [...outlets])! } : []
  })

/** What was pressed here, by device and channel ("10001a 0"). */
export type Touched = ReadonlyMap<string, boolean>
/** Devices come last in the order in which they were chosen. */
export function withTouched(known: Chosen, touched: Touched): Chosen {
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
  chosen: Chosen
  onTouch(device: string, outlet: number, isOn: boolean): void
}

/** What a thermostat shall switch. Of a device with several channels each can be chosen alone. */
export const DeviceChoice = observer(function DeviceChoice({ panel, chosen, onTouch }: Props) {
  const [first] = useState(chosen)
  const isLikely = (device: Thing) => first.has(device.deviceid) || device.family.roomid === panel.family.roomid
  const devices = findSwitchable(panel).sort((a, b) => Number(isLikely(b)) - Number(isLikely(a)))
  const plain = devices.filter((device) => getOutlets(device).length < 2)
  const toRow = (device: Thing, outlet: number, name: string) => {
    const isPicked = Boolean(chosen.get(device.deviceid)?.includes(outlet))
    return (
      <Row
        key={`${device.deviceid} ${outlet}`}
        icon={getThingPicture(device)}
        name={name}
        description={describeSilence(device)}
        several
        picked={isPicked}
        onPress={() => onTouch(device.deviceid, outlet, !isPicked)}
      />
    )
  }
  if (!devices.length) return <EmptyState drawing="noDevices" title={I18n.t('ACTION_DEVICE_NONE')} />
  return (
    <>
      <Group note={I18n.t('ACTION_DEVICE_NOTE')}>{plain.map((device) => toRow(device, 0, device.name))}</Group>
      {devices
        .filter((device) => !plain.includes(device))
        .map((device) => (
          <Group key={device.deviceid} title={device.name}>
            {getOutlets(device).map((outlet) =>
              toRow(device, outlet, DeviceHelper.getDeviceChannelName(device, outlet)),
            )}
          </Group>
        ))}
    </>
  )
})
