import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { TextKey } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { ask } from './askCloud'

const texts: string[] = []
const noteShownText = (text: string) => void texts.push(text)
beforeEach(() => {
  texts.length = 0
  vi.spyOn(ToastUtil, 'showToast').mockImplementation(noteShownText as never)
  // A plain assignment, which `restoreAllMocks` doesn't undo.
  HttpErrorCodes.ports.showToast = noteShownText
})
afterEach(() => vi.restoreAllMocks())

const done = { error: 0, data: 'room' }
const lost = async () => {
  throw new Error('the line is cut')
}
const refuse = async () => ({ error: 777 })
const noAnswer = /check your connection/i

// For example, a success with `isAwaited` false and no words gives one late message, one reload
// and `undefined`, though the error is 0.
test.each([
  ['a success', async () => done, {}, true, [], 0, done],
  ['a success with words', async () => done, { success: 'SUCCED' }, true, [/./], 0, done],
  ['a success that the user didn’t wait for', async () => done, {}, false, [/saved after all/], 1, undefined],
  ['a question that the user didn’t wait for', async () => done, { reload: false }, false, [], 0, undefined],
  ['a lost answer', lost, {}, true, [noAnswer], 1, undefined],
  ['a change of tags without an answer', async () => ({ error: -5 }), {}, true, [noAnswer], 1, undefined],
  ['a refusal', refuse, {}, true, [/^That didn.t work/], 1, undefined],
  ['a refusal with the page’s words', refuse, { failure: () => 'SUCCED' as const }, true, [/./], 1, undefined],
  ['a refusal that the page shows itself', refuse, { failure: () => true as const }, true, [], 1, undefined],
])(
  'tells the user of %s once, and reads the home again unless the outcome is certain',
  async (_, request, words, isAwaited, told, reads, answer) => {
    // Resolves without waiting for the request; `ask` awaits that itself afterwards.
    vi.spyOn(LoadingUtil, 'during').mockResolvedValue(isAwaited)
    const reload = vi.fn()
    // The row's words come last, so `reload: false` replaces the spy, which then counts 0 calls.
    const options = { reload, ...(words as { success?: TextKey }) }
    expect(await ask<{ error: number }>(request, options)).toEqual(answer)
    expect(texts).toEqual(told.map((text) => expect.stringMatching(text)))
    expect(reload).toHaveBeenCalledTimes(reads)
  },
)
