import { nameFailure } from '../../core/errors/nameFailure'
import { attempt } from '../../core/launch/attempt'

export { nameFailure }

/** For callers that go on with what they have when the cloud can't be reached. */
export const orNothing = <T>(name: string, reply: Promise<T>): Promise<T | undefined> => attempt(name, () => reply)
