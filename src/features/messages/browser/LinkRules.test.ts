/*
 * Checks the verdicts of `LinkRules` on links, and the pages it remembers for the back key. The
 * rules keep state between calls of `judge`, so the order of calls within a test is part of what
 * it checks. Tests that need a clean state create new rules.
 */
import { expect, test, vi } from 'vitest'
import { isWebPage, LinkRules, toAddress } from './LinkRules'

const uri = 'https://help.test/a'
const createRules = (options: object = {}) => new LinkRules({ uri, asksFirstLoad: false, ...options })

test('links marked with `open=webview` open in the app, each as a page to go back from', () => {
  const links = createRules()
  const marks = ['open=webview', 'open="webview"', "open='webview'"].map((mark) => `https://help.test/b?${mark}`)
  // Leaves out the unquoted mark, as it has nothing to escape.
  const reported = marks.slice(1).map((address) => new URL(address).href) // with %22 and %27, as by web views
  for (const address of [...marks, ...reported]) expect(links.judge(address)).toBe('load')
  expect(links.judge('https://help.test/c')).toBe('leave')
  // Three marks and two reported forms make five. The link that left the app isn't remembered.
  expect(links.pages).toHaveLength(5)
})

test('`alwaysopeninapp` keeps links in the app, on the following pages too, until one turns it off', () => {
  const links = createRules({ uri: `${uri}?alwaysopeninapp=true` })
  expect(links.judge('https://help.test/b')).toBe('load')
  expect(links.judge('https://help.test/c?alwaysopeninapp=false')).toBe('leave')
  // The same address was loaded two calls earlier. The `false` in between still holds, as this
  // address has no parameter of its own.
  expect(links.judge('https://help.test/b')).toBe('leave')
  expect(links.pages).toEqual([])
  // The opener's option outranks the parameter, which isn't even read then.
  expect(createRules({ alwaysOpenInApp: true }).judge('https://help.test/c?alwaysopeninapp=false')).toBe('load')
})

// The first text decodes to "50%"; the other two make `decodeURIComponent` throw, so the parameter
// must be found in the raw address.
test.each(['text=50%25', 'text=%E4', 'text=50%'])('a page opens with invalid escapes in its address (%s)', (text) => {
  vi.stubGlobal('URLSearchParams', undefined) // a phone's may throw
  expect(createRules({ uri: `${uri}?${text}&alwaysopeninapp=true` }).judge(`https://help.test/b?${text}`)).toBe('load')
  vi.unstubAllGlobals()
})

test('the first page is loaded on phones that also ask about it', () => {
  expect(createRules({ asksFirstLoad: true }).judge(uri)).toBe('load')
  const next = 'https://help.test/next' // to which the opener has sent the page
  // The second argument replaces the address given to the constructor as the one whose first load
  // is let through.
  expect(createRules({ asksFirstLoad: true }).judge(next, next)).toBe('load')
  // Without `asksFirstLoad`, even the page's own address is judged like any other link.
  expect(createRules({ uri: `${uri}?100%` }).judge(`${uri}?100%`)).toBe('leave')
})

test.each([
  ['https://shop.test', 'https://shop.test/'],
  ['https://shop.test/a b', 'https://shop.test/a%20b'],
  ['https://shop.test/ä', 'https://shop.test/%C3%A4'],
])('an iPhone, which completes the address %s by itself, still loads it in the app', (written, asked) => {
  vi.stubGlobal('location', undefined) // phones have none
  expect(createRules({ uri: toAddress(written), asksFirstLoad: true }).judge(asked)).toBe('load')
  vi.unstubAllGlobals()
})

test('on phones that also ask when going back, one press on “Back” is enough', () => {
  const links = createRules({ asksFirstLoad: true })
  const [first, second] = ['b', 'c'].map((page) => `https://help.test/${page}?open=webview`) as [string, string]
  // The first load isn't remembered, so `pages` is now [first, second].
  for (const address of [uri, first, second]) links.judge(address)
  for (const previous of [first, uri]) {
    // Does what the screen does on “Back”. After `second` is removed, `first` is the last entry,
    // so judging it again adds nothing; otherwise the user would have to press twice.
    links.pages.pop()
    expect(links.judge(previous)).toBe('load')
  }
  expect(links.pages).toEqual([])
})

test('mail and phone links open outside the app; links to scripts, files or other apps do nothing', () => {
  // Both options are on to show that they don't matter here: the kind of address is checked before
  // them.
  const links = createRules({ alwaysOpenInApp: true, alwaysOpenWebview: true })
  expect(['mailto:a@b.test', 'tel:112'].map((address) => links.judge(address))).toEqual(['leave', 'leave'])
  for (const address of [
    'javascript:alert(1)',
    'file:///etc/hosts',
    'intent://pay',
    'data:text/html,x',
    'orvane://app',
  ])
    expect([links.judge(address), isWebPage(address)]).toEqual(['ignore', false])
  expect(links.pages).toEqual([])
})
