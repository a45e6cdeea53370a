import { when } from 'mobx'

const patience = 30_000

/** A device may do after all what was asked of it, when nobody waits for its answer any more. */
export const acceptsLate = (hasChanged: () => boolean): Promise<boolean> =>
  when(hasChanged, { timeout: patience }).then(
    () => true,
    () => false,
  )
