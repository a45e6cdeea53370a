/*
 * Runs `goOn` in a real `PairRun` for a camera known from an earlier try, with native module and
 * cloud request stubbed, and checks which listener callback ends the run.
 */
import { NativeModules } from 'react-native'
import { afterAll, expect, test, vi } from 'vitest'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import * as homepage from '../../../things/model/homepage'
import { quietPlan } from '../many/quietPlan'
import { goOn } from './goOn'
import { PairRun } from './PairRun'

vi.spyOn(homepage, 'reloadHome').mockReturnValue()
vi.spyOn(PairHttpUtil, 'doPostRequestToServer').mockResolvedValue(false)
/**
 * The id must equal `thirdPartyDeviceId` below, as the link listener ignores reports about other
 * cameras.
 */
const startConnect = () =>
  AppEventEmitter.emit('IOT_CAMERA_CONNECT_STATUS_CHANGE', { host_did: 'ORNX-1', host_status: 3 })
const { CustomCameraModule: real } = NativeModules
// `removeAllDevice` has to return a promise, because the cleanup at the end of a run calls `catch`
// on its result.
NativeModules['CustomCameraModule'] = { startConnect, voiceSearchStop: vi.fn(), removeAllDevice: async () => '0' }
afterAll(() => void (NativeModules['CustomCameraModule'] = real))

test.each([
  ['is ready if the last try has set another', { deviceid: '20', newPwd: 'new' }, 'succeeded'],
  ['has to be found anew otherwise', {}, 'failed'],
])('a camera that no longer accepts the maker’s password %s', async (_, known, outcome) => {
  const listener = { succeeded: vi.fn(), failed: vi.fn(), left: vi.fn() }
  // Only `newPwd` decides the outcome: with it the rejected password counts as success, without it
  // the run fails.
  const info = { pairType: 18, thirdPartyDeviceId: 'ORNX-1', isOnWifi: true, ...known }
  const begin = (run: PairRun) => goOn(run, info)
  new PairRun(quietPlan('test ', begin), info, listener).start()
  await vi.waitFor(() => expect(listener[outcome as 'failed']).toHaveBeenCalledOnce())
  // `info` began with `isOnWifi: true`; `goOn` overrides it, so the next try starts from the
  // beginning.
  if (outcome === 'failed') expect(listener.failed.mock.lastCall![1]).toMatchObject({ isOnWifi: false })
  else expect(listener.succeeded.mock.lastCall![0]).toMatchObject({ deviceid: '20' })
})
