import { createHmac, randomBytes } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createContext, runInContext } from 'node:vm'
import { WebSocket } from 'ws'
import { name as appName } from '../../app.json'
import { readNatives } from './natives'
import { createScreen } from './screen'
import { createTimers } from './timers'

type Native = Record<string, any>
export type PhoneSystem = 'android' | 'ios'

/**
 * Removes from Node's engine what that of phones lacks. It has nothing of the web by itself: no URL, no
 * structuredClone.
 */
const becomePhone = `
globalThis.global = globalThis
const iterators = 'map filter take drop flatMap reduce toArray forEach some every find'
for (const [owner, names] of [
  [globalThis, 'WebAssembly Iterator'],
  [Intl, 'DisplayNames ListFormat Locale PluralRules RelativeTimeFormat Segmenter'],
  [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
  [Array, 'fromAsync'], [Array.prototype, 'toSorted'], [Object, 'groupBy'], [Map, 'groupBy'], [Promise, 'withResolvers'],
  [Object.getPrototypeOf(Object.getPrototypeOf([].values())), iterators],
]) for (const name of names.split(' ')) delete owner[name]

let define
globalThis.modulesRun = 0
const count = (own) => (factory, ...rest) =>
  own((...values) => (modulesRun++, factory(...values)), ...rest)
Object.defineProperty(globalThis, '__d', { get: () => define, set: (own) => (define = count(own)) })

let utils
const report = { reportError: RN$handleException, reportFatalError: RN$handleException }
Object.defineProperty(globalThis, 'ErrorUtils', { get: () => utils, set: (own) => (utils = Object.assign(own, report)) })`

const window = { width: 390, height: 844, scale: 2, fontScale: 1 }
const constants: Record<PhoneSystem, Native> = {
  android: { Version: 34, Release: '14' },
  ios: { osVersion: '18.1', systemName: 'iOS', interfaceIdiom: 'phone' },
}
const info = {
  appVersion: '1.0.0',
  model: 'Phone',
  hardwareId: 'phone',
  brand: '',
  uniqueId: 'phone',
  channel: '',
}
type ReportSizes = (...sizes: number[]) => void
/** Returns fixed places and sizes when the app measures its views, as there is no layout here. */
const places = {
  measure: (_: object, report: ReportSizes) => report(0, 0, 390, 50, 0, 0),
  measureInWindow: (_: object, report: ReportSizes) => report(0, 0, 390, 50),
  measureLayout: (_: object, _other: object, _fail: () => void, report: ReportSizes) => report(0, 0, 390, 50),
  getBoundingClientRect: () => [0, 0, 390, 50],
  getInnerSize: () => [390, 50],
  getScrollPosition: () => [0, 0],
  getScrollSize: () => [390, 50],
  getOffset: () => [null, 0, 0],
}
/** The events that the app's own views have. */
const ownViews: Native = { QrCodeView: { directEventTypes: { topCode: { registrationName: 'onCode' } } } }

type Listener = (what: any) => void
interface Phone {
  system: PhoneSystem
  /** Where the bundles for this system are. */
  folder: string
  /** Address of the simulated home, which is the phone's “localhost”. */
  home: string
  /** What its programs store. */
  storage: Map<string, string>
  /** English without it. */
  language?: 'ar'
  /** Gets errors that nothing has caught. */
  onError: Listener
  /** Gets the app's log. */
  onLog: Listener
  /** Gets the reason why a request has no answer. */
  onLost?: Listener
  /** Gets the data from which widgets are drawn. */
  onWidget?: Listener
}

const natives = readNatives()

/** Starts one of a phone's programs: the app, or one that serves widgets. */
export function startProgram(phone: Phone, entry = 'index') {
  const { system, folder, home, storage, language = 'en', onError, onLog } = phone
  const isRTL = language === 'ar'
  const engine: Native = createContext({})
  /** Copies data into the phone's engine, where objects need the engine's own prototypes. */
  const toEngine = (value: unknown) => runInContext('JSON', engine).parse(JSON.stringify(value ?? null))
  /** Objects of the app whose methods the phone's system calls, by name. */
  const callable: Record<string, () => Native> = {}
  /** Sends an event of the phone's system to the app. */
  const emit = (event: string, payload?: unknown) =>
    callable['RCTDeviceEventEmitter']!()['emit'](event, toEngine(payload))
  const screen = createScreen(toEngine, isRTL ? 'rtl' : 'ltr')
  const timers = createTimers()
  /** Leads requests for “localhost” to the simulated home. */
  const findServer = (url: string) => url.replace(/^(\w+:\/\/)localhost(:80)?(?=\/)/, `$1${new URL(home).host}`)

  const answers = new Map<number, string>()
  const sockets = new Map<number, WebSocket>()
  const tasks = new Map<number, () => void>()

  /** Sends the app's request to the simulated home, and the answer to the app. */
  async function sendRequest(method: string, url: string, id: number, headers: [string, string][], body: Native) {
    try {
      const answer = await fetch(findServer(url), { method, headers, body: body['string'] })
      answers.set(id, await answer.text())
      emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url])
      // React Native asks for blobs alone
      emit('didReceiveNetworkData', [id, { blobId: id, offset: 0, size: answers.get(id)!.length }])
      emit('didCompleteNetworkResponse', [id, null, false])
    } catch (error) {
      phone.onLost?.(`${method} ${url}: ${error}, ${(error as Error).cause}`)
      emit('didCompleteNetworkResponse', [id, String(error), false])
    }
  }
  /** Describes a native view to React Native. */
  const getView = (name: string) => toEngine(ownViews[name] ?? {})
  let lastRequest = 0
  /** Sends a request on an iPhone, whose system numbers the requests by itself. */
  function sendFromIPhone({ method, url, headers, data }: Native, tell: (id: number) => void) {
    const id = ++lastRequest
    tell(id)
    void sendRequest(method, url, id, Object.entries(headers), data)
  }
  /** Opens a web socket for the app, and passes its events on. */
  function openSocket(url: string, _protocols: unknown, _options: unknown, id: number) {
    const socket = new WebSocket(findServer(url))
    sockets.set(id, socket)
    socket.on('open', () => emit('websocketOpen', { id, protocol: '' }))
    socket.on('message', (data) => emit('websocketMessage', { id, type: 'text', data: String(data) }))
    socket.on('close', (code) => emit('websocketClosed', { id, code, reason: '' }))
    socket.on('error', ({ message }) => emit('websocketFailed', { id, message }))
  }

  /** The user's answers to the next questions of the system. Without any, all permissions are granted already. */
  const replies: ('granted' | 'denied')[] = []
  /**
   * Asks for a permission, as the phone's system does. Android’s question stands in front of the app, whose timers stop
   * meanwhile.
   */
  async function askUser(): Promise<string> {
    if (!replies.length) return 'granted'
    const setState = (state: string) => emit('appStateDidChange', { app_state: state })
    if (system === 'android') {
      setState('background')
      timers.rest(true)
    }
    await new Promise((done) => setTimeout(done, 2000)) // the app explains why it asks, also on a busy machine
    timers.rest(false)
    if (system === 'android') setState('active')
    return replies.shift()!
  }

  /** The native modules of React Native and its libraries, as far as the app needs them. */
  const modules: Native = {
    DeviceInfo: { getConstants: () => ({ Dimensions: { window, screen: window } }) },
    PlatformConstants: { getConstants: () => constants[system] },
    I18nManager: { getConstants: () => ({ isRTL, doLeftAndRightSwapInRTL: false }) },
    PhoneInfoModule: { getPhoneInfo: () => toEngine({ ...info, language }) },
    NativeDOMCxx: places,
    NativeMicrotasksCxx: { queueMicrotask },
    /** Hears when a task without a screen has ended. */
    HeadlessJsTaskSupport: { notifyTaskFinished: (id: number) => tasks.get(id)?.() },
    Networking: { sendRequest: system === 'ios' ? sendFromIPhone : sendRequest },
    FileReaderModule: { readAsText: async ({ blobId }: Native) => answers.get(blobId) },
    WebSocketModule: { connect: openSocket, send: (text: string, id: number) => sockets.get(id)?.send(text) },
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
    /** The phone's safe place for secrets. */
    RNKeychainManager: {
      getGenericPasswordForOptions: async ({ service }: Native) =>
        toEngine(storage.has(`secret ${service}`) && { password: storage.get(`secret ${service}`) }),
      async setGenericPasswordForOptions({ service }: Native, _user: string, password: string) {
        storage.set(`secret ${service}`, password)
        return {}
      },
    },
  }
  /** The app's own native modules, as far as its pages need them. */
  const ownModules: Native = {
    AndroidReactModule: {
      hasPermission: (_: string, done: (isHeld: boolean) => void) => done(!replies.length),
      getPermission: (_: string, done: (isHeld: boolean) => void) =>
        void askUser().then((answer) => done(answer === 'granted')),
    },
    BackgroundTimerModule: { start: (id: number, time: number) => setTimeout(emit, time, 'onBackgroundTimer', id) },
    /** Gets what a widget on the phone's home page is to show. */
    DeviceWidgetModules: { createOrUpdateDeviceWidget: (json: string) => phone.onWidget?.(JSON.parse(json)) },
    FileModule: {
      readShipped: (name: string) => readFile(`${folder}/translation/${name}`, 'utf8'),
      getDocumentPath: () => '/documents',
      exists: async () => false,
      makeFolder: async () => undefined,
      appendText: async (_: string, text: string) => onLog(text),
    },
    /** Lets only one of the phone's programs at a time change the storage. */
    LockModule: { acquire: async () => undefined },
    PermissionsModule: { check: async () => (replies.length ? 'denied' : 'granted'), request: askUser },
    PhoneModule: { getNetworkState: async () => ({ isConnected: true, isInternetReachable: true, type: 'wifi' }) },
    /** Signs requests that are sent before the sign-in. */
    VossaAuth: {
      getKey: async (message: string, _: boolean, secret: string) =>
        createHmac('sha256', secret).update(message).digest('base64'),
    },
  }
  for (const [name, operations] of natives) {
    const calls = Object.entries(operations).map(([operation, { minArguments, maxArguments, answer }]) => {
      const path = `${name}.${operation}`
      const work = ownModules[name]?.[operation]
      const call = (...args: unknown[]) => {
        if (args.length < minArguments || args.length > maxArguments)
          onError(new Error(`${path} was called with ${args.length} arguments`))
        if (work) return work(...args)
        // Phones may answer with a promise where the app awaits nothing
        if (answer === 'TSVoidKeyword' && !args.some((arg) => typeof arg === 'function')) return Promise.resolve()
        return Promise.reject(new Error(`${path} is not available here`))
      }
      return [operation, call]
    })
    if (calls.length) modules[name] = Object.fromEntries(calls)
  }
  /** React Native finds each module that it asks for, but most do nothing. */
  const findModule = (name: string) => {
    const known: Native = { getConstants: () => ({}), ...modules[name] }
    return new Proxy(known, { get: (_, operation: string) => known[operation] ?? (() => undefined) })
  }

  Object.assign(engine, timers.own, { TextEncoder, atob, btoa })
  // React Native looks for these names in its engine
  Object.assign(engine, {
    nativeFabricUIManager: screen.manager,
    nativeModuleProxy: modules,
    __turboModuleProxy: (name: string) => (name === 'NativePerformanceCxx' ? null : findModule(name)),
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    // Android is asked for one view, iPhones for all
    RN$LegacyInterop_UIManager_getConstants: () =>
      system === 'ios'
        ? new Proxy({}, { get: (_, name: string) => (name.endsWith('View') ? getView(name) : undefined) })
        : {},
    RN$LegacyInterop_UIManager_getConstantsForViewManager: getView,
    RN$registerCallableModule: (name: string, get: () => Native) => void (callable[name] = get),
    RN$handleException: (error: unknown) => [onError(error)],
  })
  runInContext(becomePhone, engine)
  runInContext(readFileSync(`${folder}/${entry}.bundle.js`, 'utf8'), engine, { filename: `${entry}.bundle.js` })
  const registry = callable['AppRegistry']!()
  let lastTask = 0
  return {
    screen,
    emit,
    engine,
    showApp: () => registry['runApplication'](appName, { rootTag: 1, initialProps: {}, fabric: true }),
    /** Sets the user's answer to the system’s next question. */
    willSay: (reply: 'granted' | 'denied') => void replies.push(reply),
    /** Puts the app into the background, or back in front. Android stops React Native's timers meanwhile. */
    setInBackground: timers.rest,
    /** Runs a task in a program without a screen. Its timers go on until the task ends. */
    runTask: (name: string, data: object) =>
      new Promise<void>((done) => {
        const id = ++lastTask
        timers.rest(false)
        tasks.set(id, () => {
          timers.rest(true)
          done()
        })
        registry['startHeadlessTask'](id, name, toEngine(data))
      }),
  }
}
