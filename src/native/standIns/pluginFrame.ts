import { sha256 } from '@noble/hashes/sha2.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import type { PluginAnswer, PluginEvents, PluginSpec } from '../pluginHost'
import { emitNative } from './emit'
import { getTypeface } from './typeface'

/**
 * The content security policy of a plug-in's page: only these scripts run, and nothing can be loaded. The plug-in asks for
 * all it needs through the port. As a page could still leak data in the host names it looks up, the port gives out no
 * contacts.
 */
const createPolicy = (scripts: readonly string[]): string => {
  const digests = scripts.map((script) => `'sha256-${base64.encode(sha256(utf8ToBytes(script)))}'`)
  return `default-src 'none'; script-src ${digests.join(' ')}; style-src 'unsafe-inline'; img-src data:; font-src data:`
}
/** Begins every script of the plug-in. Removes WebRTC, which the policy can't forbid. */
const removeWebRtc = 'delete globalThis.RTCPeerConnection; delete globalThis.webkitRTCPeerConnection;'

/** The page around the plug-in's frame. Its policy keeps the plug-in from leading its frame to another address with data. */
const outerPage =
  `<!doctype html><meta http-equiv="Content-Security-Policy" content="frame-src 'none'">` +
  '<style>html,body,iframe{margin:0;border:0;width:100%;height:100%;display:block}</style><body>'

/** Runs in the frame before the plug-in, and creates `window.plugin`, with which the plug-in talks to the app. */
function connectPlugin(): void {
  type Call = { done(answer: unknown): void }
  const calls = new Map<string, Call>()
  const listeners = new Map<string, ((payload: unknown) => void)[]>()
  let last = 0
  const receive = ({ data, ports: [port] }: MessageEvent) => {
    if (!port) return
    removeEventListener('message', receive)
    // The key never leaves this frame.
    addEventListener('keydown', ({ key }) => key === 'Escape' && port.postMessage('back'))
    port.onmessage = ({ data: message }) => {
      if (message.answer) {
        const key = message.answer.extra.promiseKey
        calls.get(key)?.done(message.answer)
        calls.delete(key)
      } else for (const listener of listeners.get(message.name) ?? []) listener(message.payload)
    }
    const request = (name: string, params = {}) =>
      new Promise((done) => {
        const promiseKey = String(++last)
        calls.set(promiseKey, { done })
        port.postMessage({ name, params, extra: { promiseKey } })
      })
    const on = (name: string, listener: (payload: unknown) => void) =>
      void listeners.set(name, [...(listeners.get(name) ?? []), listener])
    Object.assign(window, { plugin: { params: data, request, on } })
    dispatchEvent(new Event('plugin'))
  }
  addEventListener('message', receive)
}

const fonts = 'Inter, system-ui, -apple-system, "Segoe UI", Roboto, "Noto Sans", sans-serif'

/** The page that runs the plug-in's script, `bundle`. */
function createPage(bundle: string, style: string): string {
  // as the browser reads it: a digest knows no other line ends
  const program = bundle.replaceAll(/\r\n?/g, '\n').replaceAll('</script', '<\\/script')
  const scripts = [`(${connectPlugin})()`, `addEventListener('plugin', () => {${program}\n})`].map(
    (script) => removeWebRtc + script,
  )
  return (
    `<!doctype html><meta charset="utf-8">` +
    `<meta http-equiv="Content-Security-Policy" content="${createPolicy(scripts)}">` +
    `<style>${style}</style><meta name="viewport" content="width=device-width"><body>` +
    scripts.map((script) => `<script>${script}</script>`).join('')
  )
}

const themeColours = {
  light: { page: '#f4f6f4', text: '#17211e', line: '#0c7761' },
  dark: { page: '#0e1211', text: '#f2f5f4', line: '#52cfb0' },
}
const arrow =
  '<svg width="24" height="24" viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" ' +
  'stroke-linecap="round" stroke-linejoin="round"><path d="m15 18-6-6 6-6"/></svg>'

interface PageParams {
  name?: string
  languageTag?: string
}

/** Creates an element that covers the app. */
function createLayer(): HTMLElement {
  const layer = document.createElement('div')
  layer.style.cssText = 'position:fixed;top:0;bottom:0;z-index:10;display:flex;flex-direction:column'
  const fitToApp = () => {
    const { left = 0, width = innerWidth } = document.getElementById('column')?.getBoundingClientRect() ?? {}
    Object.assign(layer.style, { left: `${left}px`, width: `${width}px` })
  }
  fitToApp()
  addEventListener('resize', fitToApp)
  document.body.append(layer)
  layers.set(layer, () => removeEventListener('resize', fitToApp))
  toggleApp()
  return layer
}
function removeLayer(layer: HTMLElement): void {
  layer.remove()
  layers.get(layer)?.()
  layers.delete(layer)
  toggleApp()
}
/** The open layers, each with a function that ends its following of the window's size. */
const layers = new Map<HTMLElement, () => void>()
/** Hides the app from keyboard and screen readers while a layer covers it. */
const toggleApp = () => document.getElementById('root')?.toggleAttribute('inert', layers.size > 0)

const backWords: Record<string, string> = { zh: '返回', ar: 'رجوع' }

/** The bar above a plug-in: a button to go back, and the device's name. */
function createHeader(name: HTMLElement, languageTag = '', close: () => void): HTMLElement {
  const header = document.createElement('header')
  header.style.cssText = 'display:flex;align-items:center;height:56px;flex:none;font-size:18px;font-weight:600'
  const back = document.createElement('button')
  back.innerHTML = arrow
  back.ariaLabel = backWords[languageTag.slice(0, 2)] ?? 'Back'
  const mirror = document.documentElement.dir === 'rtl' ? 'scaleX(-1)' : 'none'
  back.style.cssText = `width:52px;height:52px;border:0;background:none;color:inherit;cursor:pointer;transform:${mirror}`
  back.onclick = close
  name.style.cssText =
    'flex:1;text-align:center;padding-inline-end:52px;overflow:hidden;white-space:nowrap;text-overflow:ellipsis'
  header.append(back, name)
  return header
}

/** Checks a message of the plug-in, which may send anything. */
const isRequest = (data: unknown): data is PluginEvents['onPluginRequest'] => {
  const { name, extra } = (data ?? {}) as Partial<PluginEvents['onPluginRequest']>
  return typeof name === 'string' && typeof extra?.promiseKey === 'string'
}
/** A plain copy of a message: a port can't send mobx's observable objects. */
const toPlain = (message: object): unknown => JSON.parse(JSON.stringify(message))

/** Messages that may bring a new name of the device, which the header shows. */
const renameMessages = ['QXSDK_DEVICE_INFO_CHANGE_NOTIFY', 'QXSDK_GROUP_DEVICE_CHANGE_INFO']
let openedCount = 0

/** The screen of one plug-in, in a frame. App and plug-in talk through a message port. */
export class PluginFrame {
  /** Prefix of this plug-in's call numbers, so that a late answer doesn't reach the next plug-in. */
  private readonly mark = `${++openedCount}:`
  private readonly layer = createLayer()
  private readonly name = document.createElement('span')
  private port?: MessagePort

  /**
   * Loads the plug-in into its frame, with the app's font and colours. Doesn't wait until it has loaded, as the user may leave
   * it before.
   */
  async open(spec: PluginSpec, params: PageParams, bundle: string, close: () => void): Promise<void> {
    const { page, text } = themeColours[spec.theme]
    Object.assign(this.layer.style, { background: page, color: text, colorScheme: spec.theme })
    const outer = document.createElement('iframe')
    outer.title = params.name ?? spec.moduleName
    outer.style.cssText = 'flex:1;border:0;width:100%'
    const canvas = `html { color-scheme: ${spec.theme}; background: ${page} }` // else it is white until the plug-in draws
    outer.srcdoc = `${outerPage}<style>${canvas}</style>`
    const typeface = await getTypeface()
    this.name.textContent = params.name ?? ''
    this.layer.append(createHeader(this.name, params.languageTag, close), outer)
    outer.onload = () => {
      const frame = outer.contentDocument!.createElement('iframe')
      frame.setAttribute('sandbox', 'allow-scripts')
      frame.title = outer.title
      frame.srcdoc = createPage(bundle, `${typeface} ${canvas} html { font-family: ${fonts} }`)
      frame.onload = () => {
        frame.onload = null // a later page isn't the plug-in any more
        this.connect(frame, params, close)
      }
      outer.contentDocument!.body.append(frame)
    }
  }
  /** Opens the port between the app and the plug-in, and passes the plug-in its params. */
  private connect(frame: HTMLIFrameElement, params: PageParams, close: () => void): void {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }) => {
      if (data === 'back') close()
      else if (isRequest(data))
        emitNative('onPluginRequest', { ...data, extra: { promiseKey: this.mark + data.extra.promiseKey } })
    }
    this.port = port1
    // A page in a sandbox has no origin that could be named.
    frame.contentWindow!.postMessage(params, '*', [port2])
  }
  answer(answer: PluginAnswer): void {
    const { promiseKey } = answer.extra
    if (!promiseKey.startsWith(this.mark)) return
    const extra = { promiseKey: promiseKey.slice(this.mark.length) }
    this.port?.postMessage(toPlain({ answer: { ...answer, extra } }))
  }
  sendMessage(name: string, payload: object): void {
    const { name: title } = payload as PageParams
    if (title && renameMessages.includes(name)) this.name.textContent = title
    this.port?.postMessage(toPlain({ name, payload }))
  }
  close(): void {
    this.port?.close()
    removeLayer(this.layer)
  }
}

/** Shows how much of a plug-in has arrived. */
export class LoadingLayer {
  private readonly layer = createLayer()
  private readonly bar = document.createElement('div')

  constructor(theme: 'light' | 'dark') {
    const { page, line } = themeColours[theme]
    Object.assign(this.layer.style, { background: page, alignItems: 'center', justifyContent: 'center' })
    const track = document.createElement('div')
    track.role = 'progressbar'
    track.style.cssText = `width:180px;height:4px;border-radius:2px;overflow:hidden;background:${line}33`
    this.bar.style.cssText = `height:100%;width:0;border-radius:2px;background:${line};transition:width .2s`
    track.append(this.bar)
    this.layer.append(track)
  }
  show(percent: number): void {
    this.bar.style.width = `${percent}%`
  }
  close(): void {
    removeLayer(this.layer)
  }
}
