import { NativeModules } from 'react-native'
import { expect, test } from 'vitest'
import { readNatives } from '../../tests/phone/natives'
import type { NativeFile } from '../http/sim'
import { load } from '../load'

const unanswered = [
  // no page calls them
  'RNMeariKit.addCamera',
  'RNMeariKit.setDefence',
  'MatterSdkModule.setDeviceControllerDelegate',
  // a browser's ordinary timers go on in the background
  'BackgroundTimerModule.start',
  'BackgroundTimerModule.stop',
]

test('the browser or the simulated home answers every operation of the phone', async () => {
  const simulated = await load<NativeFile>('native')
  const isAnswered = (module: string, operation: string) => {
    const standIn = NativeModules[module] ?? {}
    if (operation in standIn) return true
    // one that asks the simulator takes any word for an operation
    return standIn[operation] && simulated.some((file) => file[module]?.[operation])
  }
  const silent = [...readNatives()].flatMap(([module, operations]) =>
    Object.keys(operations)
      .filter((operation) => !isAnswered(module, operation))
      .map((operation) => `${module}.${operation}`),
  )
  expect(silent.toSorted()).toEqual(unanswered.toSorted())
})
