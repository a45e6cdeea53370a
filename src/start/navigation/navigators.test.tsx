/*
 * Puts three routes into a real navigation container to check which pages `createSwitchNavigator`
 * keeps mounted and which of them the user can reach. The text in an uncontrolled input tells a
 * page that stayed mounted from one that was built anew.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { openLayer } from '../../ui/overlays/layers'
import { OverlayHost } from '../../ui/overlays/OverlayHost'
import { createSwitchNavigator } from './navigators'

test('a page with `liesOver` keeps the app and its dialogs below it; any other page replaces the app', async () => {
  const Root = createSwitchNavigator()
  const container = createNavigationContainerRef<Record<string, undefined>>()
  render(
    <OverlayHost>
      <NavigationContainer ref={container}>
        <Root.Navigator>
          <Root.Screen name="app" options={{ stays: true }}>
            {() => <input aria-label="half a scene" />}
          </Root.Screen>
          <Root.Screen name="widget" options={{ liesOver: true }}>
            {() => <p>Choose a device</p>}
          </Root.Screen>
          <Root.Screen name="sign-in">{() => <p>Sign in</p>}</Root.Screen>
        </Root.Navigator>
      </NavigationContainer>
    </OverlayHost>,
  )
  const go = (name: string) => act(async () => container.navigate(name))
  const field = () => screen.queryByLabelText<HTMLInputElement>('half a scene')
  // Gives null for what isn't mounted, false for what lies inside an inert element, and true for
  // what can be used.
  const canReach = (element: Element | null) => element && !element.closest('[inert]')
  // The order is the app's field, the dialog, the widget page.
  const reach = () => [field(), ...['Leave?', 'Choose a device'].map((text) => screen.queryByText(text))].map(canReach)

  fireEvent.change(field()!, { target: { value: 'Tea' } })
  const dialog = await act(async () => openLayer(<p>Leave?</p>))
  await go('widget')
  // The app and its dialog are still mounted below the widget page, but both are inert.
  expect(reach()).toEqual([false, false, true])
  await go('app')
  // The widget page is gone. The dialog is in front again, so the field stays out of reach until
  // it closes.
  expect(reach()).toEqual([false, true, null])
  await act(async () => dialog.close())
  expect([field()!.value, canReach(field())]).toEqual(['Tea', true])

  await go('sign-in')
  await go('widget')
  // `sign-in` has no `stays`: it is unmounted when the widget page comes, and the app was already
  // unmounted by `sign-in`.
  expect([field(), screen.queryByText('Sign in')]).toEqual([null, null])
  await go('app')
  expect(field()!.value).toBe('')
})
