import { nativeModule } from './registry'

/** Locks between the app and its widgets, which are separate programs on a phone but share the storage. */
export interface LockModule {
  /** Resolves once no other program holds this lock. The locks of a program end with it. */
  acquire(name: string): Promise<void>
  release(name: string): void
}
const LockModule = nativeModule<LockModule>('LockModule')

/** Does work while no other program, such as a widget or another browser tab, does any under the same name. */
export async function withLock<T>(name: string, work: () => Promise<T>): Promise<T> {
  await LockModule.acquire(name)
  try {
    return await work()
  } finally {
    LockModule.release(name)
  }
}
