/*
 * Checks how a failure turns into a toast, a caller's own message or a sign-in prompt. The tests
 * put mock functions into the `ports` object that the tested code itself reads, so the hook after
 * each test has to take them out again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HttpErrorCodes } from './HttpErrorCodes'

const { interceptorWithApp, interceptorWithV1, interceptorWithV2, ports } = HttpErrorCodes
const showToast = vi.fn()

beforeEach(() => void Object.assign(ports, { showToast }))
afterEach(() => {
  showToast.mockReset()
  delete ports.showToast
  delete ports.signInAgain
})

// A numeric `error` wins, even 0. Without one, a `status` from 500 up becomes 500, so 503 gives
// 500, while 404 ends at 5000 like a thrown error.
test.each([
  [405, 405],
  [{ error: 0 }, 0],
  [{ error: 4000, msg: '请求超时' }, 4000],
  [{ error: 4001, msg: '当前没网' }, 4001],
  [{ status: 404 }, 5000],
  [{ status: 503 }, 500],
  [new TypeError('Failed to fetch'), 5000],
  [undefined, 5000],
])('the error code of %o is %i', (subject, code) => {
  expect(HttpErrorCodes._getErrorCode(subject)).toBe(code)
})

test('a failure is shown once: by the caller’s handler, the table or the caller’s default', () => {
  const handler = vi.fn((code: number) => code === 405)
  const defaultHandler = vi.fn()
  interceptorWithV2({ error: 405 }, { handler, defaultHandler })
  // Code 0 returns before `handler` is asked, so nothing is shown.
  interceptorWithV2({ error: 0 }, { handler, defaultHandler })
  expect([showToast.mock.calls.length, defaultHandler.mock.calls.length]).toEqual([0, 0])
  interceptorWithV2(4001, { handler, defaultHandler })
  expect(showToast).toHaveBeenLastCalledWith('No internet connection')
  interceptorWithV2(12345, { handler, defaultHandler })
  expect([showToast.mock.calls.length, defaultHandler.mock.calls.length]).toEqual([1, 1])
  interceptorWithApp(7000, null)
  expect(showToast).toHaveBeenLastCalledWith('That didn’t work')
})

test('the user is asked to sign in once, however many requests have failed', async () => {
  let close = () => {}
  const signInAgain = vi.fn(() => new Promise<void>((done) => (close = done)))
  Object.assign(ports, { signInAgain })
  interceptorWithV2(401)
  interceptorWithV2({ error: 402 })
  interceptorWithV1({ error: 406 })
  expect(signInAgain).toHaveBeenCalledOnce()
  close()
  // The flag that blocks a second prompt is cleared asynchronously after `close()`, so the call is
  // repeated until it gets through.
  await vi.waitFor(() => {
    interceptorWithV1({ error: 406 })
    expect(signInAgain).toHaveBeenCalledTimes(2)
  })
  // Ends the second prompt too, as the flag belongs to the module and outlives this test.
  close()
  interceptorWithV2({ error: 406 }) // means something else there
  expect(showToast).toHaveBeenCalledExactlyOnceWith('You don’t have permission for this')
})
