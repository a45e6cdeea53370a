/*
 * Picks a relay's list row by `protocol.work`, and as an observer picks again when that observed
 * value changes.
 */
import { observer } from 'mobx-react-lite'
import { MultipleChannelRowListComponent } from '../../cards/channelRows'
import { getListItemHeightStyle } from '../../cards/metrics'
import { StatusLine } from '../../cards/parts'
import { QXDeviceInfoCard, type RowProps, StateWord } from '../../cards/rows'
import { isStateCurrent } from '../../model/stateAge'
import { describeMoved } from './relayDrive'

/** The list row of a relay. Only a relay that works as two switches has buttons. */
export const MultipleCustomRowListItemComponent = observer(function MultipleCustomRowListItemComponent(
  props: RowProps,
) {
  const { thing } = props
  if (thing.protocol.work === 'switches') return <MultipleChannelRowListComponent {...props} />
  // A meter or a motor gets this card. `describeMoved` gives an empty text for a meter and for a
  // motor whose position is unknown.
  return (
    <QXDeviceInfoCard {...props} heightStyle={getListItemHeightStyle({ thing, listType: 'oneLine' })}>
      <StateWord thing={thing} hasControl />
      {isStateCurrent(thing) && <StatusLine text={describeMoved(thing)} />}
    </QXDeviceInfoCard>
  )
})
