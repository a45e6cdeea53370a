import { readWhole } from '../../../connectivity/http/failure'
import type { Result } from '../../../core/result'
import type { Entry } from '../../../things/changes/mergeEdits'
import { makeOnce } from '../../../things/changes/makeOnce'
import { ask } from './ask'
import type { TextKey } from '../../../core/texts/I18n'

interface Making<R extends Entry> {
  known: readonly Entry[]
  read(): Promise<readonly R[]>
  isIt(record: R): boolean
  request(): Promise<Result<R>>
}

/** What a page's wish has come to, also when nobody waited for it any more. */
const made = new WeakMap<object, Entry>()

/**
 * Asks the cloud for a new home, room or group under the loading overlay; nothing when it refused, which is told. After a
 * lost answer it looks first, so that nothing is made twice: `wish` is one object for all tries of a page.
 */
export async function create<R extends Entry>(
  wish: object,
  { request, ...making }: Making<R>,
  failure?: TextKey,
): Promise<R | undefined> {
  const make = async () => readWhole(await request(), ({ id }) => id)
  const before = made.get(wish) as R | undefined
  if (before && making.isIt(before)) return before
  const work = async () => {
    const data = await makeOnce(wish, { ...making, make })
    made.set(wish, data)
    return { error: 0, data }
  }
  return (await ask(work, failure))?.data
}
