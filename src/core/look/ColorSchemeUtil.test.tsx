/*
 * Checks that a chosen colour scheme reaches components, the platform and the storage, and that a
 * change of language renders texts again. The scheme and the language are kept in modules, so the
 * hook after each test sets both back.
 */
import { act, render, renderHook } from '@testing-library/react'
import { Appearance, Text } from 'react-native'
import { afterEach, expect, test } from 'vitest'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { I18n } from '../texts/I18n'
import { LanguageRoot } from '../texts/LanguageRoot'
import * as scheme from './ColorSchemeUtil'

afterEach(async () => {
  act(() => I18n.setLanguage('en'))
  scheme.setLocalColorScheme('light')
  await DataStorageUtils.delete('ColorSchemeLocalKey')
  localStorage.removeItem('scheme')
})

test('a chosen scheme applies everywhere, and from the first frame of the next start', async () => {
  const { result, unmount } = renderHook(scheme.useQXColorScheme)
  act(() => scheme.setLocalColorScheme('dark'))
  expect([result.current, scheme.getQXColorScheme(), Appearance.getColorScheme()]).toEqual(['dark', 'dark', 'dark'])
  expect(localStorage.getItem('scheme')).toBe('dark')
  unmount()

  // The query makes the import a fresh copy of the module, as after a restart. Its scheme stays
  // undefined until schemeLoaded has read the stored one.
  const again: typeof scheme = await import(/* @vite-ignore */ `${import.meta.url}/../ColorSchemeUtil?restart`)
  expect(again.localColorScheme).toBeUndefined()
  await again.schemeLoaded
  expect(again.localColorScheme).toBe('dark')
})

test('a new language renders everything again, and sets the reading direction', () => {
  const Word = () => {
    // Word doesn't follow the language itself: this hook reads LanguageContext for it, so a
    // component that asks for the scheme also gets new texts.
    scheme.useQXColorScheme()
    return <Text>{I18n.t('CANCEL')}</Text>
  }
  const page = (
    <LanguageRoot>
      <Word />
    </LanguageRoot>
  )
  const { container } = render(page)
  expect(container.textContent).toBe('Cancel')
  act(() => I18n.setLanguage('ar'))
  expect(container.textContent).toBe('إلغاء')
  expect(document.documentElement.dir).toBe('rtl')
})
