/*
 * Runs `sendOnce` through a table: what the request does, what the follow-up read says, the
 * expected outcome and the number of reads. A rejection is turned into a value, so replies and
 * failures are compared in one way.
 */
import { expect, test, vi } from 'vitest'
import { noAnswer } from '../../connectivity/devices/ThingHttp'
import type { Result } from '../../core/result'
import { sendOnce } from './makeOnce'

/**
 * Has no `error` field, so `isUnanswered` finds `undefined` among its codes of silence and the
 * read is tried.
 */
const lost = new TypeError('Failed to fetch')
/**
 * Has a code outside that list, so `hasArrived` must stay uncalled.
 */
const refused = { error: 403 }
const answer = (reply: Result) => async () => reply
const fail = (failure: unknown) => () => Promise.reject(failure)

test.each<[string, () => Promise<Result>, () => Promise<boolean>, unknown, number]>([
  ['an answer is believed', answer({ error: 0, data: 'new' }), fail(lost), { error: 0, data: 'new' }, 0],
  ['a refusal, too', answer(refused), async () => true, refused, 0],
  ['also a thrown one', fail(refused), async () => true, refused, 0],
  ['without an answer it may have been done', fail(lost), async () => true, { error: 0 }, 1],
  ['also if that is returned', answer(noAnswer), async () => true, { error: 0 }, 1],
  ['or not', fail(lost), async () => false, lost, 1],
  ['it has failed if the cloud can’t be asked', fail(lost), fail(lost), lost, 1],
])('a request is sent once: %s', async (_, request, hasArrived, result, readings) => {
  const [sent, read] = [vi.fn(request), vi.fn(hasArrived)]
  expect(await sendOnce(sent, read).catch((failure: unknown) => failure)).toEqual(result)
  expect([sent.mock.calls.length, read.mock.calls.length]).toEqual([1, readings])
})
