import { when } from 'mobx'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { getSlot } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { isExpected } from '../../../core/util/isExpected'
import { writeList } from '../../../core/util/words'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { readParams } from '../../changes/ofThing'
import { tellFailure } from '../../command/tellFailure'
import type { Thing } from '../../model/Thing'
import { toCurrent } from '../../model/useCurrentThing'
import type { Ending } from '../../scenes/agreeOnScenes'
import type { ChangeAction } from '../../scenes/deviceActions'
import { type Backup, type BackUp, backUps } from './backups'

declare module '../../../core/module' {
  interface Slots {
    /**
     * Asks the user to remove what would still switch a device after a change of its work, or after it has moved to another
     * home with all in `moving`. Returns a function that removes it.
     */
    otherWork: (thing: Thing, moving?: readonly Thing[]) => Promise<Ending | undefined>
    /** Saves what `otherWork` removes, so that it can be restored if the device refuses. */
    backUps: BackUp
  }
}

/** Devices may change some seconds after the app has stopped waiting for their answer. */
const maxDelay = 30_000

/** How a type of device changes its work. */
interface Steps {
  /** Turns the power off and removes what was made for the old work. False when something is left. */
  clear(): Promise<boolean>
  change: ChangeAction
  /** Sends the change itself. */
  send(onSilence: () => void): Promise<boolean>
  /** Whether the device does its new work, from observable state. */
  hasChanged(): boolean
}

/**
 * Changes the work of a device: to switch lamps, drive a motor or measure power. Scenes, groups and timers for the old work are
 * removed first, as they could damage a motor. If the device refuses the change, they are restored; the user is told what
 * couldn't be.
 */
export async function changeWork(thing: Thing, { clear, change, send, hasChanged }: Steps): Promise<boolean> {
  const { work } = toCurrent(thing).protocol
  const { userId } = currentUserStore
  const saved: Backup[] = []
  try {
    for (const backUp of [...backUps, ...getSlot('backUps')]) {
      const since = Date.now()
      saved.push(...(await backUp(toCurrent(thing), change)))
      if (!isExpected(since)) throw WsErrors.ERROR_TIMOUT
    }
  } catch (failure) {
    tellFailure(toCurrent(thing), { error: (failure as { error?: number })?.error ?? -1 })
    return false
  }
  let isSilent = false
  const isDone = (await clear()) && (await send(() => (isSilent = true)))
  if (isDone) return true
  if (isSilent) {
    tellFailure(toCurrent(thing), WsErrors.ERROR_TIMOUT)
    await when(hasChanged, { timeout: maxDelay }).catch(() => undefined)
  }
  await readParams(thing, ['workMode'])
  if (userId !== currentUserStore.userId) return false // the next user mustn't be told what is missing
  if (hasChanged()) return true
  if (toCurrent(thing).protocol.work === work) await restore(toCurrent(thing), saved)
  return false
}

/** Restores what was removed for the change, and names to the user what couldn't be restored. */
async function restore({ name }: Thing, saved: readonly Backup[]): Promise<void> {
  const lost: string[] = []
  for (const one of saved) if (!(await one.restore().catch(() => false))) lost.push(...one.names)
  if (lost.length)
    DialogUtil.createWarnDialog({
      title: I18n.t('WORK_LOST_TITLE'),
      desc: I18n.t('WORK_LOST', { name, things: writeList(lost) }),
      confirmText: I18n.t('ok'),
    })
}
