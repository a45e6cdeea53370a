/*
 * Checks when the partner hook asks for a socket's state, by mounting a component that does
 * nothing but call it. `report` queues one answer for one request, so it has to run before the
 * event that should trigger that request. The result is read through the protocol's `isOn`, which
 * shows that an answer got as far as the thing's state.
 */
import { render } from '@testing-library/react'
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { PLATFORM_TYPE, ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { aHome } from '../../../things/kits/aHome'
import { usePartnerState } from '../../../things/kits/usePartnerState'
import types from './types'

test('the page reads the partner’s state when it opens, and again when the connection, the user or the home’s list is back', async () => {
  const { things } = aHome(types, { uiid: 187, deviceid: 'socket' })
  const thing = things[0]!
  const asked = vi.spyOn(ThirdPartyHttp, 'getThirdpartyDevicesStatus')
  // The mock replaces the thing's params before it answers, so the expected state appears only if
  // the answer is applied after such a load.
  const report = (value: string) => {
    const params = { switch: { switch: { value } } }
    asked.mockImplementationOnce(async () => {
      thing.params = { listed: value } // the home's list comes first
      return { error: 0, data: { devices: [{ deviceid: 'socket', params }] } }
    })
  }
  const Page = observer(() => {
    usePartnerState(PLATFORM_TYPE.SMART_THINGS, thing)
    return null
  })
  const waitForState = (isOn: boolean) => vi.waitFor(() => expect(thing.protocol.isOn?.()).toBe(isOn))
  const connect = (isNetConnected: boolean) =>
    act(async () => runInAction(() => Object.assign(netWorkStore.network, { isNetConnected })))

  report('on')
  render(<Page />)
  await waitForState(true)
  await connect(false)
  report('off')
  await connect(true)
  await waitForState(false)
  await act(async () => AppStateStore._appStateChange('background'))
  report('on')
  await act(async () => AppStateStore._appStateChange('active'))
  await waitForState(true)
  // Opening, reconnecting and coming back to the foreground ask once each. Going offline or to the
  // background adds no request.
  expect(asked).toHaveBeenCalledTimes(3)

  report('on')
  const params = { switch: { switch: { value: 'off' } } }
  await act(async () => void aHome(types, { uiid: 187, deviceid: 'socket', params })) // loads again, with an older state
  await waitForState(true)
  expect(asked).toHaveBeenCalledTimes(4)
})
