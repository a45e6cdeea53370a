import { reaction } from 'mobx'
import { rememberForFirstPaint } from '../core/look/ColorSchemeUtil'
import { navigationRef } from '../core/navigation/navigation'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { patternLock } from '../features/account/centre/lock/patternLock'
import { layers } from '../ui/overlays/layers'
import { toast } from '../ui/toasts/ToastUtil'
import { firstScreen } from './navigation/lazyScreen'
import { getTabs } from './navigation/tabs'

/** What is seen of an element, as a copy. Pictures are copied whole. */
function copy(element: Element): Element | undefined {
  const { top, width, height } = element.getBoundingClientRect()
  if (top >= innerHeight || !(width || height)) return undefined
  if (element instanceof SVGElement) return element.cloneNode(true) as Element
  const seen = element.cloneNode(false) as Element
  seen.removeAttribute('tabindex') // nothing there answers to a key
  for (const child of element.childNodes) {
    const part = child instanceof Element ? copy(child) : child.cloneNode()
    if (part) seen.append(part)
  }
  return seen
}

/** The rules that these elements need, and those of the page itself. */
function readRules(seen: Element): string {
  const classes = new Set([...seen.querySelectorAll('[class]')].flatMap((one) => [...one.classList]))
  const isNeeded = (rule: string) => {
    const own = /^\.([\w-]+)/.exec(rule)?.[1]
    return own ? classes.has(own) : !rule.startsWith('@font-face')
  }
  const rules = [...document.styleSheets].flatMap(({ cssRules }) => [...cssRules].map(({ cssText }) => cssText))
  return rules.filter(isNeeded).join('\n')
}

/** Another tab may have locked the app, or signed its user out. */
const mayBeSeen = (): boolean =>
  Boolean(currentUserStore.at) &&
  !currentUserStore.isOverruled &&
  !patternLock.mayBeOn() &&
  !localStorage.getItem('lock') &&
  Boolean(localStorage.getItem('families'))

/** Nothing unless the home stands there as the next start will show it, for everybody to see. */
function takePicture(): string {
  const isHome = navigationRef.getCurrentRoute()?.name === getTabs()[0]?.root
  if (!isHome || layers.length || !mayBeSeen()) return ''
  const root = document.getElementById('root')!
  const isMoved = [...root.querySelectorAll('div')].some(({ scrollTop, scrollLeft }) => scrollTop || scrollLeft)
  const seen = isMoved || root.querySelector('input') ? undefined : copy(root)
  if (!seen || seen.outerHTML.includes('blob:')) return ''
  const { lang, dir } = document.documentElement
  Object.assign(seen, { lang, dir })
  const look = [innerWidth, localStorage.getItem('scheme'), localStorage.getItem('language')].join()
  return JSON.stringify({ look, html: `<style>${readRules(seen)}</style>${seen.outerHTML}` })
}

declare global {
  /** What has been pressed in the picture, where and when. */
  var earlyPresses: Map<Element, { x: number; y: number; at: number }> | undefined
}

/** Who has waited longer no longer reckons with it. */
const longestHold = 5000

/** What stands in the app where something of the picture was pressed. */
function findPressed({ role, ariaLabel }: Element, x: number, y: number): HTMLElement | undefined {
  const getDistance = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect()
    return Math.hypot(left + width / 2 - x, top + height / 2 - y)
  }
  return [...document.querySelectorAll<HTMLElement>(`#root [role="${role}"]`)]
    .filter((one) => one.ariaLabel === ariaLabel)
    .toSorted((one, other) => getDistance(one) - getDistance(other))[0]
}

/** Now that there is more than a picture. */
function repeatPresses(): void {
  for (const [pressed, { x, y, at }] of globalThis.earlyPresses ?? []) {
    const found = performance.now() - at < longestHold ? findPressed(pressed, x, y) : undefined
    if (!found) toast('OPERATE_FAIL')
    else if (found.ariaChecked === pressed.ariaChecked) found.click() // else it already is as it was meant to be
  }
  globalThis.earlyPresses = undefined
}

/** The next start shows the home as it was left, until the app itself is there. */
export function keepPicture(): void {
  void firstScreen.then(repeatPresses)
  reaction(
    () => currentUserStore.apikey,
    () => void patternLock.isOn().catch(() => undefined), // who leaves doesn't wait for the answer
    { fireImmediately: true },
  )
  const keep = () => {
    rememberForFirstPaint('lastPicture', '') // where there is no room for the new one, the old one goes all the same
    rememberForFirstPaint('lastPicture', takePicture())
  }
  addEventListener('pagehide', keep)
  document.addEventListener('visibilitychange', () => void (document.hidden && keep()))
}
