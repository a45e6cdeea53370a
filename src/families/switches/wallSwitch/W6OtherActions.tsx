import { W6AmbientLightActionItem } from './W6AmbientLightActionItem'
import { W6MotorModeOperationComponent } from './W6MotorModeOperationComponent'

interface Props {
  operation: { switches?: unknown; lightSwitch?: string; percentageControl?: number }
  submitCallback?(): void
}

/** What a timer of the wall switch does beside its channels; in motor mode that is all it does. */
export const W6OtherActions = ({ operation, submitCallback }: Props) =>
  operation.switches ? (
    <W6AmbientLightActionItem operation={operation} submitCallback={submitCallback} />
  ) : (
    <W6MotorModeOperationComponent operation={operation} submitCallback={submitCallback} />
  )
