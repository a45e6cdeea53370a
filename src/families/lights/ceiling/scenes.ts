import { onOff } from '../../../things/kits/sceneKinds'
import type { SceneTemplate } from '../../../things/templates/template'
import { LightBrightOperation, LightColorGOperation } from '../shared/levels'

const plain = onOff('state')
export const ceilingTasks: SceneTemplate = {
  ...plain,
  taskOperations: {
    ...plain.taskOperations,
    [LightBrightOperation.ACTION_CHANNEL0_KEY]: LightBrightOperation,
    [LightColorGOperation.ACTION_CHANNEL1_KEY]: LightColorGOperation,
  },
}
