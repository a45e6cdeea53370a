import { runInAction } from 'mobx'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { aHome } from '../../../things/kits/aHome'
import { followStops } from '../../../things/kits/untilStopped'
import type { Thing } from '../../../things/model/Thing'
import templates from '../templates'
import { _onPressPTZDirect } from './commands'

afterEach(() => void vi.useRealTimers())

test('a camera that couldn’t be told to stop turning is told with the next connection', async () => {
  vi.useFakeTimers()
  const { things, sent } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [camera, other] = things as [Thing, Thing]
  runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey: 'alex' }))
  onTestFinished(followStops())
  const connect = async (isNetConnected: boolean) => {
    runInAction(() => (netWorkStore.network.isNetConnected = isNetConnected))
    await vi.advanceTimersByTimeAsync(5000)
    return sent.splice(0).map((params) => params['cam_pan_direction'])
  }
  await connect(true)
  void _onPressPTZDirect(camera, 2, true)
  expect(await connect(false)).toEqual([1])
  void _onPressPTZDirect(camera, 2, false)
  void _onPressPTZDirect(other, 2, true) // can't begin
  expect([await connect(false), await connect(true)]).toEqual([[], [0]])
})
