import type { Routes } from '../../core/module'
import { createCycleEditor } from './createCycleEditor'

/** Edits a cycle of `DurationTimerListScreen`. */
export default createCycleEditor<Routes['DurationTimerEditScreen']>({
  open: ({ deviceEntity, isEdit, timer, restOutlets }) => ({
    thing: deviceEntity,
    timer: isEdit ? timer : undefined,
    restOutlets,
  }),
  hasOwnOperations: false,
  hasOtherChannels: true,
})
