import { createHmac, randomBytes } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createContext, runInContext } from 'node:vm'
import { WebSocket } from 'ws'
import { name as appName } from '../../app.json'
import { createScreen } from './screen'

type Native = Record<string, any>

/** Takes from Node's engine what that of phones lacks. It has nothing of the web by itself: no URL, no structuredClone. */
const becomePhone = `
globalThis.global = globalThis
for (const [owner, names] of [
  [globalThis, 'WebAssembly'],
  [Intl, 'DisplayNames ListFormat Locale PluralRules RelativeTimeFormat Segmenter'],
  [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
  [Array, 'fromAsync'], [Object, 'groupBy'], [Map, 'groupBy'], [Promise, 'withResolvers'],
]) for (const name of names.split(' ')) delete owner[name]

let utils
const report = { reportError: RN$handleException, reportFatalError: RN$handleException }
Object.defineProperty(globalThis, 'ErrorUtils', { get: () => utils, set: (own) => (utils = Object.assign(own, report)) })`

const window = { width: 390, height: 844, scale: 2, fontScale: 1 }
const constants: Native = {
  DeviceInfo: { Dimensions: { window, screen: window } },
  PlatformConstants: { Version: 34, Release: '14' },
}
/** The events of the app's own views. */
const ownViews: Native = { QrCodeView: { directEventTypes: { topCode: { registrationName: 'onCode' } } } }

type Listener = (what: any) => void

/**
 * Starts the program in `folder` on a phone whose “localhost” is the simulated home. `onError` hears of what nothing has
 * caught, `onLog` of what the app writes into its log.
 */
export function startPhone(folder: string, home: string, onError: Listener, onLog: Listener) {
  const engine: Native = createContext({})
  /** Objects need the engine's own prototypes. */
  const toEngine = (value: unknown) => runInContext('JSON', engine).parse(JSON.stringify(value ?? null))
  const callable: Record<string, () => Native> = {}
  const emit = (event: string, payload?: unknown) =>
    callable['RCTDeviceEventEmitter']!()['emit'](event, toEngine(payload))
  const screen = createScreen(toEngine)
  const findServer = (url: string) => url.replace(/^(\w+:\/\/)localhost(:80)?(?=\/)/, `$1${new URL(home).host}`)

  const storage = new Map<string, string>()
  const answers = new Map<number, string>()
  const sockets = new Map<number, WebSocket>()

  async function sendRequest(method: string, url: string, id: number, headers: [string, string][], body: Native) {
    try {
      const answer = await fetch(findServer(url), { method, headers, body: body['string'] })
      answers.set(id, await answer.text())
      emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url])
      // The toolkit asks for blobs alone
      emit('didReceiveNetworkData', [id, { blobId: id, offset: 0, size: answers.get(id)!.length }])
      emit('didCompleteNetworkResponse', [id, null, false])
    } catch (error) {
      emit('didCompleteNetworkResponse', [id, String(error), false])
    }
  }
  function connect(url: string, _protocols: unknown, _options: unknown, id: number) {
    const socket = new WebSocket(findServer(url))
    sockets.set(id, socket)
    socket.on('open', () => emit('websocketOpen', { id, protocol: '' }))
    socket.on('message', (data) => emit('websocketMessage', { id, type: 'text', data: String(data) }))
    socket.on('close', (code) => emit('websocketClosed', { id, code, reason: '' }))
    socket.on('error', ({ message }) => emit('websocketFailed', { id, message }))
  }

  const modules: Native = {
    NativeDOMCxx: { measureInWindow: (_: object, done: (...sizes: number[]) => void) => done(0, 0, 390, 50) },
    NativeMicrotasksCxx: { queueMicrotask },
    Networking: { sendRequest },
    FileReaderModule: { readAsText: async ({ blobId }: Native) => answers.get(blobId) },
    WebSocketModule: { connect, send: (text: string, id: number) => sockets.get(id)?.send(text) },
    RNGetRandomValues: { getRandomBase64: (length: number) => randomBytes(length).toString('base64') },
    RNAsyncStorage: {
      getValues: async (_: string, keys: string[]) =>
        toEngine(keys.map((key) => ({ key, value: storage.get(key) ?? null }))),
      async setValues(_: string, entries: { key: string; value: string }[]) {
        for (const { key, value } of entries) storage.set(key, value)
        return entries
      },
      removeValues: async (_: string, keys: string[]) => keys.forEach((key) => storage.delete(key)),
      getKeys: async () => toEngine([...storage.keys()]),
    },
    RNKeychainManager: {
      getGenericPasswordForOptions: async () => false,
      setGenericPasswordForOptions: async () => ({}),
    },
    // Of the app's own modules those without which its pages can't be reached
    AndroidReactModule: { hasPermission: (_: string, done: (isHeld: boolean) => void) => done(true) },
    FileModule: {
      readShipped: (name: string) => readFile(`${folder}/translation/${name}`, 'utf8'),
      getDocumentPath: () => '/documents',
      exists: async () => false,
      makeFolder: async () => undefined,
      appendText: async (_: string, text: string) => onLog(text),
    },
    LockModule: { acquire: async () => undefined, release: () => undefined },
    PhoneModule: { getNetworkState: async () => ({ isConnected: true, isInternetReachable: true, type: 'wifi' }) },
    VossaAuth: {
      getKey: async (message: string, _: boolean, secret: string) =>
        createHmac('sha256', secret).update(message).digest('base64'),
    },
  }
  /** The toolkit finds each module that it asks for, but most do nothing. */
  const findModule = (name: string) => {
    const getConstants = () => constants[name] ?? {}
    const own: Native = { getConstants, ...modules[name] }
    return new Proxy(own, { get: (_, operation: string) => own[operation] ?? (() => undefined) })
  }

  Object.assign(engine, { setTimeout, clearTimeout, clearInterval, TextEncoder, atob, btoa })
  Object.assign(engine, {
    setInterval: (work: () => void, time: number) => setInterval(work, Math.min(time, 1000)), // the log comes soon
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    nativeFabricUIManager: screen.manager,
    nativeModuleProxy: modules,
    __turboModuleProxy: (name: string) => (name === 'NativePerformanceCxx' ? null : findModule(name)),
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: (name: string) => toEngine(ownViews[name] ?? {}),
    RN$registerCallableModule: (name: string, get: () => Native) => void (callable[name] = get),
    RN$handleException: (error: unknown) => [onError(error)],
  })
  runInContext(becomePhone, engine)
  runInContext(readFileSync(`${folder}/index.bundle.js`, 'utf8'), engine, { filename: 'index.bundle.js' })
  callable['AppRegistry']!()['runApplication'](appName, { rootTag: 1, initialProps: {}, fabric: true })
  return { screen, emit }
}
