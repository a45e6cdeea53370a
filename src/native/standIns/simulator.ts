import { DeviceEventEmitter } from 'react-native'
import { changePhone, getNetworkState } from './phone'

interface CallOptions {
  signal?: AbortSignal
  /** Called when the other side has taken the request; its answer may be long in coming. */
  onTaken?(): void
}

interface Reply {
  result?: any
  failure?: { message: string; code: unknown }
  /** It comes as an event. */
  isLate?: boolean
}
let isListening = false
/**
 * A radio may be silent for ever, and a browser opens six connections to one place: without one left nothing more is
 * loaded. So an answer that is long in coming arrives as an event, whose name goes with the call.
 */
function expectLate(path: string) {
  if (!isListening || !path.startsWith('/sim/native/')) return undefined
  const name = `late ${crypto.randomUUID()}`
  let forget = () => {}
  const reply = new Promise<Reply>((done) => {
    const subscription = DeviceEventEmitter.addListener(name, done)
    forget = () => subscription.remove()
  })
  return { headers: { 'x-late': name }, reply, forget }
}

/** Asks the simulator that this page came from. */
export async function callSimulator<T>(path: string, body: object, { signal, onTaken }: CallOptions = {}): Promise<T> {
  const late = expectLate(path)
  const ask = async (): Promise<Reply> => {
    const response = await fetch(path, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...late?.headers },
      body: JSON.stringify(body),
      signal,
    })
    if (!response.ok) throw new Error(`The simulator answered ${response.status} to ${path}`)
    onTaken?.()
    const reply = (await response.json()) as Reply
    return reply.isLate && late ? late.reply : reply
  }
  const { result, failure } = await ask().finally(late?.forget)
  if (failure) throw Object.assign(new Error(failure.message), { code: failure.code })
  return result
}

function callModule(module: string, operation: string, args: unknown[]): Promise<unknown> {
  const isCallback = (arg: unknown) => typeof arg === 'function'
  const answer =
    typeof location === 'undefined'
      ? Promise.reject(new Error(`${module}.${operation} needs the simulator`))
      : callSimulator(`/sim/native/${module}/${operation}`, { args: args.filter((arg) => !isCallback(arg)) })
  // Many operations are called without a look at their outcome; whoever awaits this one still gets its failure.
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
export function listenToSimulator(): void {
  isListening = true
  new EventSource('/sim/native/events').onmessage = ({ data }: MessageEvent<string>) => {
    const { event, payload } = JSON.parse(data)
    if (event === 'phone') changePhone(payload)
    else if (event === 'backKey')
      document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }))
    else if (isHeard(event)) DeviceEventEmitter.emit(event, payload)
  }
}
