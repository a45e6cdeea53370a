import type { Routes } from '../../core/module'
import { createCycleEditor } from './createCycleEditor'

/** The page that edits a cycle, a timer that repeats an action. `DurationTimerListScreen` opens it. */
export default createCycleEditor<Routes['DurationTimerEditScreen']>({
  open: ({ deviceEntity, isEdit, timer, restOutlets }) => ({
    thing: deviceEntity,
    timer: isEdit ? timer : undefined,
    restOutlets,
  }),
  hasOwnOperations: false,
  hasOtherChannels: true,
})
