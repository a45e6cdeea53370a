import { litTasks } from '../shared/litTasks'
import { BriskoLightModeOperation } from './BriskoLightModeOperation'

export const bedLampTasks = litTasks('switch', { [BriskoLightModeOperation.ACTION_MODE_KEY]: BriskoLightModeOperation })
