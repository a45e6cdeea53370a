import { DeviceEventEmitter } from 'react-native'
import { changePhone, getNetworkState } from './phone'

interface CallOptions {
  signal?: AbortSignal
  /** Called when the other side has taken the request; its answer may be long in coming. */
  onTaken?(): void
}

interface Reply {
  result?: any
  failure?: { message: string; code?: unknown }
}
interface Call extends CallOptions {
  message: string
  end(reply: Reply): void
}

let line: WebSocket | undefined
/** Not answered yet, by their numbers. */
const calls = new Map<number, Call>()
let count = 0

/** Asks the simulator that this page came from. */
export const callSimulator = <T>(path: string, body: object, { signal, onTaken }: CallOptions = {}): Promise<T> =>
  new Promise((done, fail) => {
    if (!line) throw new Error(`${path} needs the simulator`)
    signal?.throwIfAborted()
    const sequence = ++count
    const message = JSON.stringify({ sequence, path, body })
    const end = ({ result, failure }: Reply) => {
      calls.delete(sequence)
      if (failure) fail(Object.assign(new Error(failure.message), { code: failure.code }))
      else done(result)
    }
    signal?.addEventListener('abort', () => end({ failure: signal.reason }))
    calls.set(sequence, { message, onTaken, end })
    if (line.readyState === line.OPEN) line.send(message)
  })

function callModule(module: string, operation: string, args: unknown[]): Promise<unknown> {
  const isCallback = (arg: unknown) => typeof arg === 'function'
  const answer = callSimulator(`/sim/native/${module}/${operation}`, { args: args.filter((arg) => !isCallback(arg)) })
  // Many callers ignore the outcome: their failures are logged here. A caller that awaits gets it all the same.
  answer.then(args.find(isCallback) as ((answer: unknown) => void) | undefined, ({ message }: Error) =>
    DeviceEventEmitter.emit('sendLog', `${module}.${operation} failed: ${message}`),
  )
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
function hear(event: string, payload: any): void {
  if (event === 'phone') changePhone(payload)
  else if (event === 'backKey')
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }))
  else if (isHeard(event)) DeviceEventEmitter.emit(event, payload)
}

/** One line for all that is asked, answered and heard: a browser opens few connections, and a radio may be silent for ever. */
export function listenToSimulator(): void {
  const opened = (line = new WebSocket(`ws://${location.host}/sim/native/line`))
  opened.onopen = () => calls.forEach(({ message }) => opened.send(message))
  opened.onmessage = ({ data }: MessageEvent<string>) => {
    for (const { event, payload, taken, sequence, ...reply } of JSON.parse(data))
      if (event) hear(event, payload)
      else if (taken) calls.get(taken)?.onTaken?.()
      else calls.get(sequence)?.end(reply)
  }
  opened.onclose = () => {
    calls.forEach(({ end }) => end({ failure: { message: 'The line to the simulator has broken' } }))
    setTimeout(listenToSimulator, 1000)
  }
}
