import { render } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { onTestFinished, vi } from 'vitest'
import { getRoutes } from '../../core/registry'
import type { Thing } from '../model/Thing'
import type { DetailParams } from './detailScreen'

const insets = { top: 0, bottom: 0, left: 0, right: 0 }

/**
 * For tests: renders a device's page as the home tab opens it. Returns its navigation, and a function that changes its params.
 */
export function openPage(Page: ComponentType<any>, thing?: Thing, params: Partial<DetailParams> = {}) {
  const navigation = {
    navigate: vi.fn(),
    push: vi.fn(),
    pop: vi.fn(),
    setOptions: vi.fn(),
    goBack: vi.fn(),
    isFocused: () => true,
    addListener: () => () => undefined,
  }
  const draw = (more: Partial<DetailParams>) => (
    <SafeAreaInsetsContext value={insets}>
      <Page
        navigation={navigation}
        route={{ params: { ...thing?.template.detailTemplate.screenProps, thing, ...more } }}
      />
    </SafeAreaInsetsContext>
  )
  const { rerender } = render(draw(params))
  return { navigation, change: (more: Partial<DetailParams>) => rerender(draw(more)) }
}

/** For tests: registers screens of these names until the test ends, so that the buttons that open them are shown. */
export function knowRoutes(...names: string[]): void {
  const routes = getRoutes() as Map<string, unknown>
  const added = names.filter((name) => !routes.has(name))
  for (const name of added) routes.set(name, () => Promise.reject(new Error(name)))
  onTestFinished(() => added.forEach((name) => routes.delete(name)))
}
