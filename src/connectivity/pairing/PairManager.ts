import { LogUtil } from '../../core/log/LogUtil'
import { PAIR_TYPE } from './PAIR_TYPE'
import { type PairStepFactory, PairTask } from './PairTask'

const tag = 'PairManager '

/** Keeps the running tasks, one of each kind, so that a page can continue what another one has begun. */
export class PairManager {
  private static instance?: PairManager
  static getInstance = (): PairManager => (PairManager.instance ??= new PairManager())
  readonly PAIR_TYPE = PAIR_TYPE
  /** The running tasks by their kind, one of `PAIR_TYPE`. */
  readonly IDMappper = new Map<number, PairTask>()

  /** Creates a task. Replaces an earlier one of this kind, but doesn't stop it. */
  createPairTask(kind: number, factory: PairStepFactory): PairTask {
    LogUtil.info(tag, 'create ', kind)
    const task = new PairTask(factory)
    this.IDMappper.set(kind, task)
    return task
  }
  getPairTaskByType(kind: number): PairTask | undefined {
    return this.IDMappper.get(kind)
  }
  /** Forgets the task of this kind. Doesn't stop it. */
  clearPairTaskByType(kind: number): void {
    if (this.IDMappper.delete(kind)) LogUtil.info(tag, 'clear ', kind)
  }
  clearAllPairTask(): void {
    LogUtil.info(tag, 'clear all ', this.IDMappper.size)
    this.IDMappper.clear()
  }
}

export const pairManager = PairManager.getInstance()
