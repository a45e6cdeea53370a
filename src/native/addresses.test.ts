/*
 * Holds `Address` and `AddressQuery` against the `URL` and `URLSearchParams` of the runtime that
 * the tests run in. Both sides get the same input and must give the same answers, so a new case
 * needs no expected value.
 */
import { expect, test } from 'vitest'
import { Address, AddressQuery } from './addresses'

/**
 * Has a path, a query and a hash, as relative addresses treat these differently: "?q" gives
 * "/content/list?q", while "" keeps "?all" and drops "#end".
 */
const page = 'https://cms.example.com/content/list?all#end'
const addresses: [address: string, base?: string][] = [
  ['https://a.b/c?d#e'],
  ['https://a.b/c?#'],
  [' HTTP://User:pa:ss@A.example:80\\b/../c '],
  ['https://a.example:443'],
  ['https://a.example:0444/?q=50%&shareid=abc==&none&&plus=1+1&%E4%BD%A0=%C3%A9%FFa'],
  ['https://evil.test/BKlVsZ?@orvane.link'],
  ['https://evil.test\\@orvane.link/'],
  ['https://orvane.link@evil.test/'],
  ['https://orvane.link:x@y@evil.test/'],
  ['https://evil%2Etest/%2e%2E/a/./b/..'],
  ['https://evil%2Ftest/'],
  ['https://ｏrvane.link'],
  ['https:/a/b'],
  ['https:'],
  ['https://'],
  ['https://a b'],
  ['https://a:b'],
  ['https://a:70000'],
  ['https://[FE80::1]:8080/x'],
  ['https://a/ü "<>`{}\'?ü "<>`{}\'#ü "<>`{}\''],
  ['https://a/\tb\nc'],
  ['wss://a:443/?x'],
  ['velmo://Add/device/../b?id=1%202'],
  ['velmo://add'],
  ['file:///data/a%20b.png'],
  ['MT:Y.K90'],
  ['WIFI:S:Cafe#1;'],
  ['about:srcdoc#a'],
  ['mailto:a@b.c?subject=x y'],
  ['123 456'],
  ['a#b'],
  [''],
  ...['/uploads/a.png', 'a/../b.png', '?q', '#f', '', '//other.test/x', '\\\\other.test', 'data:x', '..', 'a:b'].map(
    (path): [string, string] => [path, page],
  ),
  ['a', 'mailto:a@b.c'],
  ['a', 'b'],
]
const parts = [
  'protocol',
  'username',
  'password',
  'host',
  'port',
  'origin',
  'pathname',
  'search',
  'hash',
  'href',
] as const

/** Everything that this class reads from an address; "none" if it refuses the address. */
function readAllParts(Type: typeof URL, ...given: [string, string?]) {
  if (!Type.canParse(...given)) {
    expect(() => new Type(...given)).toThrow(TypeError)
    return 'none'
  }
  const url = new Type(...given)
  // The pairs are compared as a list, so their order and repeated names count, too.
  return [...parts.map((part) => `${part} ${url[part]}`), ...url.searchParams]
}

test.each(addresses)('phones read %j as browsers do, from %j', (...given) => {
  expect(readAllParts(Address as never, ...given)).toEqual(readAllParts(URL, ...given))
})

test('a query is changed as browsers do it, and its address with it', () => {
  const changeQuery = (Type: typeof URL) => {
    // The last "&" stays in `href` until the first change writes the query anew from its pairs.
    const url = new Type('https://a/b?two=2&one=1&two=3&#end')
    const { searchParams: query } = url
    const seen = [url.href, query.get('none'), query.has('two'), query.getAll('two'), query.size]
    query.set('two', "it's (50%) ~*")
    query.append('new', 'a+b c')
    seen.push(url.href, String(query), [...query.keys()], [...query.values()])
    query.sort()
    query.delete('two')
    return [...seen, url.search, JSON.stringify({ url })]
  }
  expect(changeQuery(Address as never)).toEqual(changeQuery(URL))
  // The lone surrogate in the Map must come out as U+FFFD, that is "%EF%BF%BD".
  for (const from of [{ a: 1, b: '&' }, [['a', '=']], new Map([['é', '\ud800']]), '?a=b', undefined])
    expect(String(new AddressQuery(from))).toBe(String(new URLSearchParams(from as never)))
})
