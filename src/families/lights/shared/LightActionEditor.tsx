/*
 * Lets the user edit one timer action, whose operation object both parts share and the caller
 * supplies; the choice of light is there only while the operation is on.
 */
import { TimerSwitchOperationComponent } from '../../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import { useRedraw } from '../../../things/kits/useRedraw'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { ActionChoice } from './ActionChoice'
import type { ActionForms, LightOperation } from './lightActions'

export interface EditorProps {
  operation: LightOperation
  thing: Thing
}

/** Edits a timer's action: on or off, and for "on" also the light that it sets. */
export function LightActionEditor({ operation, thing, forms }: EditorProps & { forms: ActionForms }) {
  // Either part calls this after a change, so that `isOn` is read again and the light choice
  // appears or goes.
  const redraw = useRedraw()
  return (
    <>
      <TimerSwitchOperationComponent operation={operation} onChange={redraw} />
      {operation.isOn && (
        <Group>
          <ActionChoice {...{ operation, thing, forms }} onChange={redraw} />
        </Group>
      )}
    </>
  )
}
