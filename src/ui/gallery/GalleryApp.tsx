/*
 * Draws a web page that lists the registered gallery pages and shows the chosen one in two
 * iframes, one for each colour scheme. The address is the only place where the choice is kept: the
 * links carry a complete new address, a click pushes it to the history, and the store subscription
 * then reads it again and renders. The frames load a path below the same one, for which the
 * default export renders a single page in place of the list.
 */
import { type CSSProperties, useSyncExternalStore } from 'react'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { getSlot } from '../../core/registry'
import { GalleryFrame } from './GalleryFrame'
import { toSlug } from './slug'
import './gallery.css'

const widths = [320, 375, 430]

/**
 * Stands outside the hook because React subscribes again whenever it gets a different function.
 */
const subscribeToAddress = (listener: () => void) => {
  addEventListener('popstate', listener)
  return () => removeEventListener('popstate', listener)
}

/** Reads the chosen page, direction and width from the address, so that every view can be linked. */
function useChoice() {
  const search = useSyncExternalStore(subscribeToAddress, () => location.search)
  const chosen = new URLSearchParams(search)
  const page = chosen.get('page') ?? toSlug(getSlot('gallery')[0]?.name ?? '')
  const dir = chosen.get('dir') ?? 'ltr'
  // A missing width gives 0 and a word gives NaN, so both fall back to 375.
  const width = Number(chosen.get('width')) || 375
  // The change is spread last and wins: with page=a and dir=rtl, a width of 320 gives
  // page=a&dir=rtl&width=320.
  const link = (change: object) => `/gallery?${new URLSearchParams({ page, dir, width: String(width), ...change })}`
  return { page, dir, width, link }
}

/** Follows a link without loading the page anew. */
function follow(event: React.MouseEvent<HTMLAnchorElement>): void {
  // With a modifier key the browser handles the click itself, for instance to open a new tab.
  if (event.metaKey || event.ctrlKey || event.shiftKey) return
  event.preventDefault()
  history.pushState(null, '', event.currentTarget.href)
  // pushState fires no popstate of its own. Without this event the address would change but the
  // page would stay as it was.
  dispatchEvent(new PopStateEvent('popstate'))
}

function ChoiceLink({ to, current, children }: { to: string; current: boolean; children: React.ReactNode }) {
  // False becomes undefined, which leaves the attribute out instead of writing "false".
  return (
    <a href={to} onClick={follow} aria-current={current || undefined}>
      {children}
    </a>
  )
}

function Gallery() {
  const colors = getThemeColor(useQXColorScheme())
  const { page, dir, width, link } = useChoice()
  const style = {
    '--page': colors.appBackgroundColor,
    '--card': colors.itemBackgroundColor,
    '--chosen': colors.secondaryButtonBackgroundColor,
    '--line': colors.borderColor,
    '--text': colors.textColor,
    '--soft': colors.descColor,
    '--accent': colors.highLightTextColor,
  } as CSSProperties
  // The width is in neither the key nor the source of a frame, so another width resizes it without
  // loading it again. Another page or direction changes the key and so makes new iframes.
  return (
    <div className="gallery" style={style}>
      <title>Gallery</title>
      <nav aria-label="Pages">
        <h1>Gallery</h1>
        {getSlot('gallery').map(({ name }) => (
          <ChoiceLink key={name} to={link({ page: toSlug(name) })} current={toSlug(name) === page}>
            {name}
          </ChoiceLink>
        ))}
      </nav>
      <main>
        <div className="switches">
          {widths.map((points) => (
            <ChoiceLink key={points} to={link({ width: points })} current={points === width}>
              {points}
            </ChoiceLink>
          ))}
          <span />
          <ChoiceLink to={link({ dir: 'ltr' })} current={dir === 'ltr'}>
            Left to right
          </ChoiceLink>
          <ChoiceLink to={link({ dir: 'rtl' })} current={dir === 'rtl'}>
            Right to left
          </ChoiceLink>
        </div>
        <div className="frames">
          {['light', 'dark'].map((scheme) => (
            <iframe
              key={`${page} ${dir} ${scheme}`}
              title={scheme}
              style={{ width }}
              src={`/gallery/frame?${new URLSearchParams({ page, scheme, dir })}`}
            />
          ))}
        </div>
      </main>
    </div>
  )
}

/** Shows the component kit, each page in the light and the dark scheme side by side. */
export default function GalleryApp() {
  return location.pathname.startsWith('/gallery/frame') ? <GalleryFrame /> : <Gallery />
}
