import { DeviceEventEmitter } from 'react-native'
import { changePhone, getNetworkState } from './phone'

interface CallOptions {
  signal?: AbortSignal
  /** Called when the other side has taken the request; its answer may be long in coming. */
  onTaken?(): void
}

/** The simulator's answer to a call. */
interface Reply {
  result?: any
  failure?: { message: string; code?: unknown }
}
/** A call that waits for its answer. */
interface Call extends CallOptions {
  message: string
  end(reply: Reply): void
}

/** The connection to the simulator. */
let line: WebSocket | undefined
/** Calls without an answer yet, by their numbers. */
const calls = new Map<number, Call>()
let lastSequence = 0

/** Sends a request to the simulator. */
export const callSimulator = <T>(path: string, body: object, { signal, onTaken }: CallOptions = {}): Promise<T> =>
  new Promise((done, fail) => {
    if (!line) throw new Error(`${path} needs the simulator`)
    signal?.throwIfAborted()
    const sequence = ++lastSequence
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

/** Calls an operation of a simulated native module. A function among `args` gets the answer, too. */
function callModule(module: string, operation: string, args: unknown[]): Promise<unknown> {
  const isCallback = (arg: unknown) => typeof arg === 'function'
  const answer = callSimulator(`/sim/native/${module}/${operation}`, { args: args.filter((arg) => !isCallback(arg)) })
  // Many callers ignore the outcome: their failures are logged here. A caller that awaits gets it all the same.
  answer.then(args.find(isCallback) as ((answer: unknown) => void) | undefined, ({ message }: Error) =>
    DeviceEventEmitter.emit('sendLog', `${module}.${operation} failed: ${message}`),
  )
  return answer
}

/** Names that JavaScript or React Native reads from every module, and that aren't operations of it. */
const notOperations = ['then', 'toJSON', 'addListener', 'removeListeners']

/** A native module whose operations the simulator answers, except those in `own`. */
export const simulated = (module: string, own: object = {}): object =>
  new Proxy(own, {
    get: (_, operation) =>
      operation in own || typeof operation === 'symbol' || notOperations.includes(operation)
        ? own[operation as never]
        : (...args: unknown[]) => callModule(module, operation, args),
  })

/** Whether the phone gets this event: those of the local network come only while it is in the Wi-Fi. */
const reachesPhone = (event: string): boolean => getNetworkState().type === 'wifi' || !event.startsWith('RNQXM')

/** Handles an event of the simulator: most go on to the app as native events. */
function handleEvent(event: string, payload: any): void {
  if (event === 'phone') changePhone(payload)
  else if (event === 'backKey')
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }))
  else if (reachesPhone(event)) DeviceEventEmitter.emit(event, payload)
}

/** Connects to the simulator. One WebSocket carries all calls and events, as browsers limit the number of connections. */
export function listenToSimulator(): void {
  const opened = (line = new WebSocket(`ws://${location.host}/sim/native/line`))
  opened.onopen = () => calls.forEach(({ message }) => opened.send(message))
  opened.onmessage = ({ data }: MessageEvent<string>) => {
    for (const { event, payload, taken, sequence, ...reply } of JSON.parse(data))
      if (event) handleEvent(event, payload)
      else if (taken) calls.get(taken)?.onTaken?.()
      else calls.get(sequence)?.end(reply)
  }
  opened.onclose = () => {
    calls.forEach(({ end }) => end({ failure: { message: 'The line to the simulator has broken' } }))
    setTimeout(listenToSimulator, 1000)
  }
}
