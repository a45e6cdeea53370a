import { DeviceEventEmitter } from 'react-native'
import { changePhone, getNetworkState } from './phone'

interface CallOptions {
  signal?: AbortSignal
  /** Called when the other side has taken the request; its answer may be long in coming. */
  onTaken?(): void
}

/** Asks the simulator that this page came from. */
export async function callSimulator<T>(path: string, body: object, { signal, onTaken }: CallOptions = {}): Promise<T> {
  const response = await fetch(path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
    signal,
  })
  if (!response.ok) throw new Error(`The simulator answered ${response.status} to ${path}`)
  onTaken?.()
  const { result, failure } = await response.json()
  if (failure) throw Object.assign(new Error(failure.message), { code: failure.code })
  return result
}

const ignore = () => undefined

function callModule(module: string, operation: string, args: unknown[]): Promise<unknown> {
  const isCallback = (arg: unknown) => typeof arg === 'function'
  const answer =
    typeof location === 'undefined'
      ? Promise.reject(new Error(`${module}.${operation} needs the simulator`))
      : callSimulator(`/sim/native/${module}/${operation}`, { args: args.filter((arg) => !isCallback(arg)) })
  // Many operations are called without a look at their outcome; whoever awaits this one still gets its failure.
  answer.then((args.find(isCallback) as (answer: unknown) => void) ?? ignore, ignore)
  return answer
}

const notOperations = ['then', 'toJSON', 'addListener', 'removeListeners']

/** A module whose operations the simulator answers, apart from those in `own`. */
export const simulated = (module: string, own: object = {}): object =>
  new Proxy(own, {
    get: (_, operation) =>
      operation in own || typeof operation === 'symbol' || notOperations.includes(operation)
        ? own[operation as never]
        : (...args: unknown[]) => callModule(module, operation, args),
  })

/** Away from home the phone hears nothing of the local network. */
const isHeard = (event: string): boolean => getNetworkState().type === 'wifi' || !event.startsWith('RNQXM')

/** What happens in the simulated home and on its panel reaches the app as native events. */
export function listenToSimulator(): void {
  new EventSource('/sim/native/events').onmessage = ({ data }: MessageEvent<string>) => {
    const { event, payload } = JSON.parse(data)
    if (event === 'phone') changePhone(payload)
    else if (event === 'backKey')
      document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }))
    else if (isHeard(event)) DeviceEventEmitter.emit(event, payload)
  }
}
