import { NativeModules } from 'react-native'
import type { Callback } from './types'

/** The native module of that name, looked up at each use. If it is missing, each operation rejects with its name. */
export function nativeModule<T extends object>(name: string): T {
  return new Proxy({} as T, {
    get(_, operation) {
      const found = NativeModules[name] as Record<string | symbol, unknown> | undefined
      const value = found?.[operation]
      if (value !== undefined) return typeof value === 'function' ? value.bind(found) : value
      if (typeof operation === 'symbol' || operation === 'then' || operation === 'toJSON') return undefined
      return () => Promise.reject(new Error(`${name}.${operation} is not available here`))
    },
    has: (_, operation) => operation in ((NativeModules[name] as object | undefined) ?? {}),
  })
}

export const hasNativeModule = (name: string): boolean => Boolean(NativeModules[name])

/**
 * Makes a promise of a native operation that takes a callback. It rejects if the operation fails or doesn't exist, where
 * the callback alone would never be called: `await answerOf((cb) => AndroidReactModule.getBLEOpenStatus(cb))`.
 */
export function answerOf<T>(call: (callback: Callback<T>) => unknown): Promise<T> {
  return new Promise((done, fail) => {
    Promise.resolve(call(done)).catch(fail)
  })
}
