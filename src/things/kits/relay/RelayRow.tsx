import { observer } from 'mobx-react-lite'
import { MultipleChannelRowListComponent } from '../../cards/channelRows'
import { getListItemHeightStyle } from '../../cards/metrics'
import { StatusLine } from '../../cards/parts'
import { QXDeviceInfoCard, type RowProps, StateWord } from '../../cards/rows'
import { isHeard } from '../../model/hearing'
import { describeMoved } from './relayDrive'

/** A relay that may drive a motor or measure: only as a switch has it channels to press. */
export const MultipleCustomRowListItemComponent = observer(function MultipleCustomRowListItemComponent(
  props: RowProps,
) {
  const { thing } = props
  if (thing.protocol.work === 'switches') return <MultipleChannelRowListComponent {...props} />
  return (
    <QXDeviceInfoCard {...props} heightStyle={getListItemHeightStyle({ thing, listType: 'oneLine' })}>
      <StateWord thing={thing} isSaid />
      {isHeard(thing) && <StatusLine text={describeMoved(thing)} />}
    </QXDeviceInfoCard>
  )
})
