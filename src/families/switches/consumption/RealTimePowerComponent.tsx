import { observer } from 'mobx-react-lite'
import { Figures } from '../../../ui/charts/Figures'
import type { Thing } from '../../../things/model/Thing'
import { getLiveFigures } from './readings'

/** Current readings of a device, paler while it is off. */
export const RealTimePowerComponent = observer(function RealTimePowerComponent({ thing }: { thing: Thing }) {
  return <Figures figures={getLiveFigures(thing)} isQuiet={!thing.protocol.isOn?.()} />
})
