import type { PanelState } from './commands'
import type { HomePage } from './home/HomePage'
import { make, type Run } from './section'

/** What the user has chosen for a phone. */
interface Settings {
  os?: 'android' | 'ios'
  language?: string
  /** The version of an old system: 28 (Android 9) or 12 (iOS). */
  system?: string
}
const settingsKey = 'phones'
/** The settings of each phone, by its name. */
const settings = JSON.parse(sessionStorage.getItem(settingsKey) ?? '{}') as Record<string, Settings>
const saveSettings = () => sessionStorage.setItem(settingsKey, JSON.stringify(settings))

/** A phone beside the panel. It keeps its system and language when the page is reloaded. */
export class Phone {
  readonly frame = make('iframe', { src: 'about:blank' })
  readonly root: HTMLElement
  /** The app is closed, and its frame empty. */
  isClosed = false
  /** Called before the app starts. */
  onStart = (): void => undefined

  constructor(
    readonly name: string,
    /** Pages of another port have a storage of their own, so that another user can be signed in there. */
    readonly host: string,
    goBack: (phone: Phone) => void,
  ) {
    this.frame.title = name
    this.frame.id = name.toLowerCase().replace(' ', '-')
    this.frame.allow = 'camera; microphone; geolocation; clipboard-read; clipboard-write; screen-wake-lock; autoplay'
    const back = make('button', {
      className: 'back',
      label: 'Back',
      title: 'Back (Escape)',
      onclick: () => goBack(this),
    })
    this.root = make('div', { className: 'phone' }, this.frame, back)
    this.restart()
  }

  get os(): NonNullable<Settings['os']> {
    return settings[this.name]?.os ?? 'android'
  }
  get language(): string {
    const [language] = (settings[this.name]?.language ?? navigator.language).split(/-(?!Han)/)
    return language === 'zh' ? 'zh-Hans' : language!
  }
  /** Whether the system is an old one. There the app does some steps itself that the user has to do on newer phones. */
  get isOld(): boolean {
    return Boolean(settings[this.name]?.system)
  }
  /** The params of the app's address, which describe the phone. */
  get address(): URLSearchParams {
    const { language, system } = settings[this.name] ?? {}
    return new URLSearchParams({ os: this.os, ...(language && { lang: language }), ...(system && { system }) })
  }
  /** Starts the app again, on a phone with these changes. */
  restart(changes: Settings = {}): void {
    settings[this.name] = { ...settings[this.name], ...changes }
    saveSettings()
    this.isClosed = false
    this.onStart()
    this.frame.src = `${location.protocol}//${this.host}/app?${this.address}`
  }
  /** Shows a short message over the app, also if the app closes. */
  showToast(text: string): void {
    const line = make('div', { className: 'toast' }, text)
    line.setAttribute('role', 'status')
    this.root.append(line)
    setTimeout(() => line.remove(), Math.max(2000, 50 * text.length))
  }
  close(): void {
    this.isClosed = true
    this.frame.src = 'about:blank'
  }
}

const [first, second] = ['Phone', 'Second phone'] as const
const container = document.querySelector<HTMLElement>('.phones')!

/** The phones beside the panel, and the one that it controls. */
export class Phones {
  readonly all: Phone[] = []
  current: Phone
  /** The home page of the first phone. The second one has none, as its storage is out of reach here. */
  home?: HomePage
  private secondHost = ''

  constructor(private readonly run: Run) {
    this.current = this.add(first, location.host)
  }
  /** Shows the second phone again after the page was reloaded. */
  update({ secondPort }: PanelState): void {
    this.secondHost = `${location.hostname}:${secondPort}`
    if (settings[second] && !this.all[1]) this.add(second, this.secondHost)
  }
  private add(name: string, host: string): Phone {
    const phone = new Phone(name, host, () => void this.run('native', { event: 'backKey', host }))
    // the app expects a network at its start, so it is told what the panel has set
    phone.frame.addEventListener('load', () => void this.run('network', { host }))
    container.append(phone.root)
    this.all.push(phone)
    return phone
  }
  /** Adds the second phone, or removes it. */
  toggleSecond(): void {
    if (this.all[1]) {
      this.all.pop()!.root.remove()
      this.current = this.all[0]!
      delete settings[second]
      saveSettings()
    } else this.current = this.add(second, this.secondHost)
    void this.run('state')
  }
}

const schemeKey = 'scheme'
export const getScheme = (): string => localStorage.getItem(schemeKey) ?? 'light'

/**
 * Changes the phone and its app to light or dark. The app follows the phone for a moment, so that it changes at once,
 * and then keeps this scheme as its own choice.
 */
export async function setScheme(scheme: 'light' | 'dark', run: Run, isAppClosed = false): Promise<void> {
  if (getScheme() === scheme) return
  const [{ DataStorageUtils }, { StorageKeys }] = await Promise.all([
    import('../../src/core/storage/DataStorageUtils'),
    import('../../src/core/storage/StorageKeys'),
  ])
  const saveAppScheme = (mode: number) => DataStorageUtils.save(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY, mode)
  if (isAppClosed) {
    await saveAppScheme(scheme === 'dark' ? 2 : 1)
    localStorage.setItem(schemeKey, scheme)
    localStorage.removeItem('followsPhone')
    return run('state')
  }
  await saveAppScheme(3)
  const changed = new Promise<void>((done) => {
    const onStorage = ({ key }: StorageEvent) => {
      if (key !== schemeKey) return
      removeEventListener('storage', onStorage)
      done()
    }
    addEventListener('storage', onStorage)
  })
  await run('native', { event: 'ON_UI_MODE_CHANGED', payload: scheme, host: location.host })
  await changed
  await saveAppScheme(scheme === 'dark' ? 2 : 1)
  localStorage.removeItem('followsPhone')
  await run('state')
}
