import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { keepOrder } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { type Feature, getReadable, getTarget, type Period, periodsOf } from './periods'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** The hours of a period as text. If the end is earlier than the start, it is on the next day. */
export function describeTime({ allDay, from, to }: Period): string {
  if (allDay) return I18n.t('SCENE_TIME_ALL_DAY')
  return `${keepOrder(from)} – ${from >= to ? I18n.t('SCENE_NEXT_DAY', { time: to }) : keepOrder(to)}`
}

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  feature: Feature
}
/** Opens the editor of a period; without a `tid`, for a new one. */
export const openPeriod = ({ navigation, ...params }: Props, tid?: string): void =>
  navigation.push('AddTempAndEffectiveTimePeriodScreen', { ...params, ...(tid && { tid }) })

/** Lists the periods of the week for the thermostat or for saving energy. A press on one opens its editor. */
export const PeriodRows = observer(function PeriodRows(props: Props) {
  const { thing, feature } = props
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  return (
    <Group>
      {getReadable(periodsOf(thing, feature).getKnown()).map((period) => {
        const target = getTarget(period)
        return (
          <Row
            key={period.id}
            name={describeTime(period)}
            description={createWeeksStr(period.week)}
            value={
              target === undefined ? undefined : writeReading(protocol?.toShown(target), protocol?.tempSuffix ?? '')
            }
            onPress={() => openPeriod(props, period.id)}
          />
        )
      })}
    </Group>
  )
})
