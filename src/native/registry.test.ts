/*
 * Checks that a module proxy made before its module exists rejects calls by name, and finds the
 * module once it is registered. Both tests share one proxy, so the registration is deleted after
 * each.
 */
import { NativeModules } from 'react-native'
import { afterEach, expect, test } from 'vitest'
import { answerOf, hasNativeModule, nativeModule } from './registry'
import type { Callback } from './types'

interface Example {
  ask(): Promise<number>
  askWith(callback: Callback<number>): void
}
const example = nativeModule<Example>('ExampleModule')
afterEach(() => void delete NativeModules.ExampleModule)

test('calling a missing module rejects with its name', async () => {
  expect(hasNativeModule('ExampleModule')).toBe(false)
  await expect(example.ask()).rejects.toThrow('ExampleModule.ask')
  await expect(answerOf((callback) => example.askWith(callback))).rejects.toThrow('ExampleModule.askWith')
  expect(await example).toBe(example) // may be awaited and handed through promises
})

test('a module that is added later is found, and its functions keep `this`', async () => {
  NativeModules.ExampleModule = {
    value: 3,
    async ask() {
      return this.value
    },
    askWith(callback: Callback<number>) {
      callback(this.value)
    },
  }
  expect(await example.ask()).toBe(3)
  // Passed on without its object, `askWith` can read 3 only because the proxy has bound it to the
  // module.
  expect(await answerOf(example.askWith)).toBe(3)
})
