import { nativeModule } from './registry'

/** On a phone the app and its widgets are separate programs that share the storage: a lock between them. */
export interface LockModule {
  /** Completes once no other program holds it. What a program held is free when it has ended. */
  acquire(name: string): Promise<void>
  release(name: string): void
}
const LockModule = nativeModule<LockModule>('LockModule')

/** Does this while no program of the app does anything else under the same name. */
export async function withLock<T>(name: string, work: () => Promise<T>): Promise<T> {
  await LockModule.acquire(name)
  try {
    return await work()
  } finally {
    LockModule.release(name)
  }
}
