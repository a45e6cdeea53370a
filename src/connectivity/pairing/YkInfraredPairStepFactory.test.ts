import { NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { YkInfraredPairStepFactory } from './YkInfraredPairStepFactory'

const kit = NativeModules['YkInfraredReactModule']
afterEach(() => void (NativeModules['YkInfraredReactModule'] = kit))

test('the kit stops sending the home Wi-Fi when the blaster has answered or the user has left', async () => {
  const stopConfig = vi.fn()
  let answer = (_: object) => {}
  NativeModules['YkInfraredReactModule'] = {
    startConfig: (_: object, callback: typeof answer) => void (answer = callback),
    stopConfig,
  }
  const left = new YkInfraredPairStepFactory()
  void left.startEspTouchTask({ ssid: 'Home', password: 'sunflower' })
  left.stopPairTask()
  expect(stopConfig).toHaveBeenCalledOnce()
  const heard = new YkInfraredPairStepFactory()
  const blaster = heard.startEspTouchTask({ ssid: 'Home', password: 'sunflower' })
  answer({ macAddress: 'a4' })
  expect(await blaster).toEqual({ macAddress: 'a4' })
  heard.stopPairTask()
  expect(stopConfig).toHaveBeenCalledTimes(2)
})
