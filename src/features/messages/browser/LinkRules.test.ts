import { expect, test, vi } from 'vitest'
import { isWebPage, LinkRules, toAddress } from './LinkRules'

const uri = 'https://help.test/a'
const createRules = (options: object = {}) => new LinkRules({ uri, asksFirstLoad: false, ...options })

test('links that ask for the web view load in it and can be left one by one', () => {
  const links = createRules()
  for (const mark of ['open=webview', 'open="webview"', "open='webview'"])
    expect(links.judge(`https://help.test/b?${mark}`)).toBe('load')
  expect(links.judge('https://help.test/c')).toBe('leave')
  expect(links.pages).toHaveLength(3)
})

test('a page passes on that its links stay in the app, until one says otherwise', () => {
  const links = createRules({ uri: `${uri}?alwaysopeninapp=true` })
  expect(links.judge('https://help.test/b')).toBe('load')
  expect(links.judge('https://help.test/c?alwaysopeninapp=false')).toBe('leave')
  expect(links.judge('https://help.test/b')).toBe('leave')
  expect(links.pages).toEqual([])
  expect(createRules({ alwaysOpenInApp: true }).judge('https://help.test/c?alwaysopeninapp=false')).toBe('load')
})

test.each(['text=50%25', 'text=%E4', 'text=50%'])('a page opens whatever its address says (%s)', (text) => {
  vi.stubGlobal('URLSearchParams', undefined) // a phone's may throw
  expect(createRules({ uri: `${uri}?${text}&alwaysopeninapp=true` }).judge(`https://help.test/b?${text}`)).toBe('load')
  vi.unstubAllGlobals()
})

test('a phone that asks about the first load gets it', () => {
  expect(createRules({ asksFirstLoad: true }).judge(uri)).toBe('load')
  const next = 'https://help.test/next' // to which the opener has sent the page
  expect(createRules({ asksFirstLoad: true }).judge(next, next)).toBe('load')
  expect(createRules({ uri: `${uri}?100%` }).judge(`${uri}?100%`)).toBe('leave')
})

test.each([
  ['https://shop.test', 'https://shop.test/'],
  ['https://shop.test/a b', 'https://shop.test/a%20b'],
  ['https://shop.test/ä', 'https://shop.test/%C3%A4'],
])('an iPhone, which names %s in full, loads it in the app', (written, asked) => {
  vi.stubGlobal('location', undefined) // phones have none
  expect(createRules({ uri: toAddress(written), asksFirstLoad: true }).judge(asked)).toBe('load')
  vi.unstubAllGlobals()
})

test('a phone that asks on the way back, too, needs no second press to leave', () => {
  const links = createRules({ asksFirstLoad: true })
  const [first, second] = ['b', 'c'].map((page) => `https://help.test/${page}?open=webview`) as [string, string]
  for (const address of [uri, first, second]) links.judge(address)
  for (const previous of [first, uri]) {
    links.pages.pop()
    expect(links.judge(previous)).toBe('load')
  }
  expect(links.pages).toEqual([])
})

test('only pages of the web load, and only harmless links leave the app', () => {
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
