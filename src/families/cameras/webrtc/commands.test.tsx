import { runInAction } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { _onPressPTZDirect } from './commands'

afterEach(() => void vi.useRealTimers())

test('a camera that couldn’t be told to stop turning is told with the next connection, unless it turns anew', async () => {
  vi.useFakeTimers()
  const { things } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [camera, other] = things as [(typeof things)[0], (typeof things)[0]]
  const sent: [string, number][] = []
  let error = 0
  const handle = async ({ deviceid }: { deviceid: string }, params: Record<string, any>) => {
    sent.push([deviceid, params['cam_pan_direction']])
    return { error }
  }
  vi.spyOn(OperatorUtils, 'handle').mockImplementation(handle as never)
  vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(handle as never)
  const connect = async (isNetConnected: boolean) => {
    runInAction(() => (netWorkStore.network.isNetConnected = isNetConnected))
    await vi.advanceTimersByTimeAsync(5000)
    return sent.splice(0)
  }
  await connect(true)
  void _onPressPTZDirect(camera, 2, true)
  await connect(false)
  void _onPressPTZDirect(camera, 2, false)
  void _onPressPTZDirect(other, 2, true) // can't begin
  expect(await connect(false)).toEqual([])
  expect(await connect(true)).toEqual([[camera.deviceid, 0]])

  error = 504
  void _onPressPTZDirect(camera, 2, false)
  await vi.advanceTimersByTimeAsync(0)
  error = 0
  void _onPressPTZDirect(other, 3, true)
  expect(await connect(true)).toEqual([
    [camera.deviceid, 0],
    [camera.deviceid, 0],
    [other.deviceid, 2],
    [camera.deviceid, 0],
  ])
  await connect(false)
  void _onPressPTZDirect(camera, 2, false)
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  void _onPressPTZDirect(camera, 1, true)
  expect((await connect(true)).at(-1)).toEqual([camera.deviceid, 3])
})
