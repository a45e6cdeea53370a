import type { Routes } from '../../core/module'
import { createCycleEditor } from './createCycleEditor'

/** One of the cycles of `DurationTimerListScreen`. */
export default createCycleEditor<Routes['DurationTimerEditScreen']>({
  open: ({ deviceEntity, isEdit, timer, restOutlets }) => ({
    thing: deviceEntity,
    timer: isEdit ? timer : undefined,
    restOutlets,
  }),
  hasOwnOperations: false,
  hasOtherChannels: true,
})
