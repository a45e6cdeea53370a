/*
 * Lists the panel's thermostats and, once one is picked, adds a slider for its target. A press on
 * a row and a move of the slider go through the same function, which keeps the change for drawing
 * and hands it to the caller. The temperature is held in °C, and only the slider deals with the
 * panel's unit.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import type { Thing } from '../../../../things/model/Thing'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { proposeTarget } from './reading'
import { getName, getThermostats, isPanelF } from './record'
import { TargetRow } from './TargetRow'
import { getUnit } from './units'

/** The new target of a thermostat, as a scene action stores it. */
export interface TempChange {
  /** Of the thermostat. */
  id: string
  /** In °C. */
  temperature: number
}
interface Props {
  panel: Thing
  chosen: TempChange | undefined
  onChoose(change: TempChange | undefined): void
}

/** Chooses a thermostat and its new target, for a scene action. A second press on the thermostat removes the action. */
export const MiravoProUpdateTempComponent = observer(function MiravoProUpdateTempComponent(props: Props) {
  const { panel, onChoose } = props
  // The prop is just the starting value: if the parent passes another one later, this state
  // doesn't follow.
  const [chosen, setChosen] = useState(props.chosen)
  const chooseChange = (next: TempChange | undefined) => {
    setChosen(next)
    onChoose(next)
  }
  // Has to stay below the hook: React needs the same hooks on each render, also when a panel
  // without thermostats draws nothing.
  const thermostats = getThermostats(panel)
  if (!thermostats.length) return null
  return (
    <View style={{ marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(28) }}>
      <Group title={I18n.t('THERMOSTAT')}>
        {thermostats.map((one) => (
          <Row
            key={one.id}
            name={getName(one)}
            picked={one.id === chosen?.id}
            onPress={() =>
              chooseChange(one.id === chosen?.id ? undefined : { id: one.id, temperature: proposeTarget(one) })
            }
          />
        ))}
        {chosen && (
          <TargetRow
            unit={getUnit(isPanelF(panel))}
            celsius={chosen.temperature}
            onChange={(temperature) => chooseChange({ ...chosen, temperature })}
          />
        )}
      </Group>
    </View>
  )
})
