import { expect, test } from 'vitest'
import { LinkRules } from './LinkRules'

const uri = 'https://help.test/a'
const rules = (options: object = {}) => new LinkRules({ uri, asksFirstLoad: false, ...options })

test('links that ask for the web view load in it and can be left one by one', () => {
  const links = rules()
  for (const mark of ['open=webview', 'open="webview"', "open='webview'"])
    expect(links.takes(`https://help.test/b?${mark}`)).toBe(true)
  expect(links.takes('https://help.test/c')).toBe(false)
  expect(links.pages).toHaveLength(3)
})

test('a page passes on that its links stay in the app, until one says otherwise', () => {
  const links = rules({ uri: `${uri}?alwaysopeninapp=true` })
  expect(links.takes('https://help.test/b')).toBe(true)
  expect(links.takes('https://help.test/c?alwaysopeninapp=false')).toBe(false)
  expect(links.takes('https://help.test/b')).toBe(false)
  expect(links.pages).toEqual([])
  expect(rules({ alwaysOpenInApp: true }).takes('https://help.test/c?alwaysopeninapp=false')).toBe(true)
})

test('a phone that asks about the first load gets it', () => {
  expect(rules({ asksFirstLoad: true }).takes(uri)).toBe(true)
  expect(rules({ uri: `${uri}?100%` }).takes(`${uri}?100%`)).toBe(false)
})
