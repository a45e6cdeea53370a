/*
 * Turns a flat array of devices into a list by room in which the user can tick rows. The ticks
 * belong to the caller: `ticked` holds the ids of the picked devices, and a press only hands an id
 * back through `onPress`.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { listByRoom } from './rooms'

interface TickProps {
  thing: Thing
  picked: boolean
  onPress(): void
}
const Tick = observer(function Tick({ thing, picked, onPress }: TickProps) {
  return <Row several icon={getThingPicture(thing)} name={thing.name} picked={picked} onPress={onPress} />
})

interface Props {
  things: readonly Thing[]
  ticked: ReadonlySet<string>
  onPress(deviceid: string): void
}

/** A list of devices to tick, by room. */
export function RoomTicks({ things, ticked, onPress }: Props) {
  // Grouped again only when `things` is another array, so a tick that leaves the array alone
  // reuses the grouping. A device pushed into the same array goes unnoticed here.
  const list = useMemo(() => listByRoom(things), [things])
  return (
    <RowList
      {...list}
      extraData={ticked}
      getKey={({ deviceid }) => deviceid}
      renderRow={(thing) => (
        <Tick thing={thing} picked={ticked.has(thing.deviceid)} onPress={() => onPress(thing.deviceid)} />
      )}
      empty={<NoDevices drawing="noDevices" title={I18n.t('SMART_CENTER_NO_DEVICE_TO_USE')} />}
    />
  )
}
