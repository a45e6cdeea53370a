import { attempt } from '../core/launch/attempt'
import { getSlot } from '../core/registry'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { type AfterSignInTask, afterSignInOrder as order } from '../core/slots'

/** How long a task may hold up the next one, in ms: a cloud that doesn't answer must not block the others. */
const taskTimeout = 4000

/** Runs the tasks that modules have registered for the time after a sign-in. */
export class IEManager {
  private static instance?: IEManager
  static getInstance(): IEManager {
    return (this.instance ??= new IEManager())
  }

  /** The tasks, in the order in which they run. */
  events: AfterSignInTask[] = []
  private running?: { user: string; done: Promise<void> }

  /** Runs the tasks after a sign-in. While they run for the same user, a second call waits for them. */
  emitEvents(): Promise<void> {
    const { apikey: user } = currentUserStore
    const before = this.running
    if (before?.user === user) return before.done
    const running = { user, done: (before?.done ?? Promise.resolve()).then(() => this.runTasks()) }
    this.running = running
    return running.done.finally(() => {
      if (this.running === running) this.running = undefined
    })
  }

  private async runTasks(): Promise<void> {
    this.events = [...getSlot('afterSignIn')].sort((a, b) => order.indexOf(a.name) - order.indexOf(b.name))
    for (const { name, check, do: work } of this.events)
      await attempt(`IEManager ${name}`, async () => (await check()) && work(), taskTimeout)
  }
}
