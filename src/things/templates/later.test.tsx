/*
 * Checks how parts are loaded on demand, with mock loaders in place of real imports. Both tests
 * use waitForParts to let pending loads settle before they look at the result.
 */
import { act, render, screen } from '@testing-library/react'
import { autorun } from 'mobx'
import { expect, it, vi } from 'vitest'
import { waitForParts, later, laterView } from './later'

it('is loaded when it is first read, then redraws its observers; after a failure it is loaded again', async () => {
  const load = vi.fn(async () => 'scenes').mockRejectedValueOnce(new Error('no network'))
  const get = later(load)
  expect(load).not.toHaveBeenCalled()
  expect(get()).toBeUndefined()
  await waitForParts()
  const seen: unknown[] = []
  const stop = autorun(() => void seen.push(get()))
  await waitForParts()
  stop()
  // The failed load and the autorun's first read make two calls; the read after the redraw must
  // not add a third.
  expect([seen, load.mock.calls.length]).toEqual([[undefined, 'scenes'], 2])
})

it('draws a view once it is loaded', async () => {
  const View = laterView(async () => ({ name }: { name: string }) => <>{name}</>)
  render(<View name="editor" />)
  expect(screen.queryByText('editor')).toBeNull()
  await act(waitForParts)
  expect(screen.getByText('editor')).toBeTruthy()
})
