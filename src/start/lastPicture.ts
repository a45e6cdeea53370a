import { reaction } from 'mobx'
import { rememberForFirstPaint } from '../core/look/ColorSchemeUtil'
import { navigationRef } from '../core/navigation/navigation'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { patternLock } from '../features/account/centre/lock/patternLock'
import { layers } from '../ui/overlays/layers'
import { getTabs } from './navigation/tabs'

/** Such as the tint of a card that is off. */
const isUnseen = ({ position, visibility, opacity }: CSSStyleDeclaration): boolean =>
  position === 'absolute' && (visibility === 'hidden' || opacity === '0')

/** What is seen of an element, as a copy. Pictures are copied whole. */
function copy(element: Element): Element | undefined {
  const { top, width, height } = element.getBoundingClientRect()
  if (top >= innerHeight || !(width || height)) return undefined
  if (element instanceof SVGElement) return element.cloneNode(true) as Element
  if (isUnseen(getComputedStyle(element))) return undefined // takes no room, either
  const seen = element.cloneNode(false) as HTMLElement
  const { tabIndex } = element as HTMLElement
  if (tabIndex >= 0) seen.tabIndex = -1 // no key leads there; what has this takes a press
  else if (seen.hasAttribute('tabindex')) seen.tabIndex = -2
  for (const child of element.childNodes) {
    const part = child instanceof Element ? copy(child) : child.cloneNode()
    if (part) seen.append(part)
  }
  return seen
}

const fills = (element: Element): boolean => {
  const { top, left, right, bottom } = element.getBoundingClientRect()
  return !top && !left && right === innerWidth && bottom === innerHeight && !isUnseen(getComputedStyle(element))
}
/** Dozens of boxes lie around a page, and a browser would lay out each of them. What lies below a page isn't seen. */
function findPage(element: Element): Element {
  const parts = [...element.children]
  const page = parts.findLast(fills)
  return page && !parts.slice(parts.indexOf(page) + 1).some(copy) ? findPage(page) : element
}
function copyPage(root: Element): Element | undefined {
  const page = findPage(root)
  const inside = copy(page) as HTMLElement | undefined
  if (!inside || page === root) return inside
  Object.assign(inside.style, { position: 'absolute', inset: '0' })
  const seen = root.cloneNode(false) as Element
  seen.append(inside)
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
  const isInUse = isMoved || root.querySelector('input, [role="dialog"]') // such as the guide, which begins anew
  const seen = isInUse ? undefined : copyPage(root)
  if (!seen || seen.outerHTML.includes('blob:')) return ''
  const { lang, dir, style } = document.documentElement // another tab may have chosen others since
  Object.assign(seen, { lang, dir })
  const look = [style.colorScheme, lang].join()
  return JSON.stringify({ width: innerWidth, look, html: `<style>${readRules(seen)}</style>${seen.outerHTML}` })
}

/**
 * The next start shows the home as it was left, until the app itself is there: `index.html` does so while `look` and width
 * are the same, and `earlyPresses.ts` repeats what was pressed meanwhile. A sign-out takes it away here, a new lock in
 * `patternLock.ts`. While the app is in front there is no picture: should it end in the middle of a sign-out, or after a
 * change of home, nothing old would be shown.
 */
export function keepPicture(): void {
  const forget = () => rememberForFirstPaint('lastPicture', '')
  const keep = () => {
    forget() // where there is no room for the new one, the old one goes all the same
    rememberForFirstPaint('lastPicture', takePicture())
  }
  reaction(
    () => currentUserStore.at,
    () => {
      forget()
      void patternLock.isOn().catch(() => undefined) // who leaves doesn't wait for the answer
    },
    { fireImmediately: true },
  )
  addEventListener('pagehide', keep)
  document.addEventListener('visibilitychange', () => (document.hidden ? keep() : forget()))
}
