import { onOff } from '../../../things/kits/sceneKinds'
import type { SceneTemplate } from '../../../things/templates/template'
import { BriskoLightModeOperation } from './BriskoLightModeOperation'

const plain = onOff('switch')
export const bedLampTasks: SceneTemplate = {
  ...plain,
  taskOperations: {
    ...plain.taskOperations,
    [BriskoLightModeOperation.ACTION_MODE_KEY]: BriskoLightModeOperation,
  },
}
