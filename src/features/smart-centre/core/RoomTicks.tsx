import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { groupByRoom } from './rooms'

interface Props {
  things: readonly Thing[]
  isPicked(deviceid: string): boolean
  onPress(deviceid: string): void
}

/** Devices to tick, by room. */
export const RoomTicks = observer(function RoomTicks({ things, isPicked, onPress }: Props) {
  if (!things.length) return <EmptyState drawing="noDevices" title={I18n.t('SMART_CENTER_NO_DEVICE_TO_USE')} />
  return groupByRoom(things).map(({ id, name, data }) => (
    <Group key={id} title={name}>
      {data.map((thing) => (
        <Row
          several
          key={thing.deviceid}
          icon={getThingPicture(thing)}
          name={thing.name}
          picked={isPicked(thing.deviceid)}
          onPress={() => onPress(thing.deviceid)}
        />
      ))}
    </Group>
  ))
})
