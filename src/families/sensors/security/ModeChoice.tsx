import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import type { Thing } from '../../../things/model/Thing'
import { ShieldOff } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { describeUnguarded, type GuardModes, modeLooks, nameMode } from './guard'

/** The security actions of a scene: 0 disarms, 1 to 3 arm a mode. */
export const defences = [0, 1, 2, 3] as const
/** The name of a security action: "Disarm", or the name of the mode that it arms. */
export function describeDefence(guard: GuardModes, hub: Thing, defence: number): string {
  if (defence === 0) return I18n.t('DISARM')
  const place = defence - 1
  return modeLooks[place] ? nameMode(place, guard.getMode(hub, place).getKnown().name) : ''
}

/** Whether a security action arms a mode that has no sensors. */
const isUnguarded = (guard: GuardModes, hub: Thing, defence: number): boolean =>
  defence > 0 && !guard.getMode(hub, defence - 1).getKnown().sensors.length

interface Props {
  guard: GuardModes
  thing: Thing
  chosen?: number | undefined
  /** Gets undefined when a second press takes the choice back. */
  onChoose(defence?: number): void
}
/** Lets the user choose whether a scene disarms a hub or arms one of its modes. */
export const ModeChoice = observer(function ModeChoice({ guard, thing, onChoose, ...props }: Props) {
  const [chosen, setChosen] = useState(props.chosen)
  useFreshRecord(guard, thing)
  const toggleDefence = (defence: number) => {
    const next = defence === chosen ? undefined : defence
    setChosen(next)
    onChoose(next)
  }
  return (
    <View style={{ marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(28) }}>
      <Group title={I18n.t('SMART_SECURITY')}>
        {defences.map((defence) => (
          <Row
            key={defence}
            icon={modeLooks[defence - 1]?.icon ?? ShieldOff}
            name={describeDefence(guard, thing, defence)}
            description={isUnguarded(guard, thing, defence) && describeUnguarded(thing)}
            picked={defence === chosen}
            onPress={() => toggleDefence(defence)}
          />
        ))}
      </Group>
    </View>
  )
})
