import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { Thing } from '../../model/Thing'
import type { MotorAction } from './describeMotor'
import { MotorActionEditor } from './MotorActionEditor'
import type { MotorTimers } from './motorTimers'

interface Props<O> {
  type: MotorTimers<O>
  thing: Thing
  /** The editor's own copy, which is changed in place. */
  operation: O
}

/** Edits what a timer does with a motor. */
export function MotorTimerEditor<O>({ type, thing, operation }: Props<O>) {
  const { inside } = type
  const [isInside, setInside] = useState(inside?.isChosen(operation) ?? false)
  // a new key renders the editor without its old choice
  const [count, setCount] = useState(0)
  const change = (action: MotorAction) => {
    type.write(operation, action)
    setInside(false)
  }
  /** Lets the timer tilt the door inwards. */
  const chooseInside = () => {
    inside!.choose(operation)
    setInside(true)
    setCount(count + 1)
  }
  return (
    <Group>
      <View style={{ padding: HorizontalSize(30) }}>
        <MotorActionEditor
          key={count}
          value={isInside ? {} : type.read(operation)}
          place={type.getPlace?.(thing)}
          onChange={change}
        />
      </View>
      {inside?.when(thing) && <Row name={I18n.t('IN_DOWN')} picked={isInside} onPress={chooseInside} />}
    </Group>
  )
}
