/*
 * Tests the header options by rendering them in a real stack navigator and pressing the buttons by
 * their accessible names. Each test builds options with one of the header makers, opens a page
 * with them and then checks the callbacks or what the document shows. The colour scheme outlives a
 * test, so it is set back after each one.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { showColorScheme } from '../../core/look/ColorSchemeUtil'
import { Moon, Sun } from '../icons'
import { type HeaderOptions, QXHeader } from './QXHeader'

const Stack = createStackNavigator()
const Page = () => null

function openPage(options: HeaderOptions): void {
  // Index 1 puts the page on top of another one, so that there is a screen to go back to.
  const initialState = { index: 1, routes: [{ name: 'below' }, { name: 'page' }] }
  render(
    <NavigationContainer initialState={initialState}>
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name="below" component={Page} />
        <Stack.Screen name="page" component={Page} options={options} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
}
/**
 * getByRole throws unless exactly one button has this name, so a press also checks that it is
 * there.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))

// Wrapped in act because components that are still mounted may render again.
afterEach(() => act(() => showColorScheme('light')))

test('the back button calls the screen’s own callback', () => {
  const onLeftComponentPress = vi.fn()
  openPage(QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: 'Lamp', onLeftComponentPress }))
  press('Back')
  expect(onLeftComponentPress).toHaveBeenCalledOnce()
  // The title is still there, so the callback took the place of going back.
  expect(screen.getByRole('heading', { name: 'Lamp' })).toBeDefined()
})

test('without a callback the back button closes the screen', () => {
  openPage(QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: 'Lamp' }))
  press('Back')
  // The screen below shows no header, so the heading vanishes with the page.
  expect(screen.queryByRole('heading', { name: 'Lamp' })).toBeNull()
})

test('a screen can disable the button on the right of its header, and choose its colour', () => {
  const onRightComponentPress = vi.fn()
  const getCustomTextColor = vi.fn(() => 'rgb(1, 2, 3)')
  const rightComponentProps = { disabled: true }
  const text = { rightComponentText: 'Save', onRightComponentPress, getCustomTextColor, rightComponentProps }
  openPage(QXHeader.QXNavigationHeaderWithRightText({ centerText: 'Lamp', ...text }))
  press('Save')
  expect(onRightComponentPress).not.toHaveBeenCalled()
  expect(getCustomTextColor).toHaveBeenCalledWith('light')
  expect(getComputedStyle(screen.getByText('Save')).color).toContain('1, 2, 3')
})

test('a double tap on “Save” saves once, and the word can be pressed again afterwards', async () => {
  // Receives the resolver of the newest promise, which lets the test decide when saving ends.
  let end = () => {}
  const onRightComponentPress = vi.fn(() => new Promise<void>((done) => (end = done)))
  openPage(QXHeader.QXNavigationHeaderWithRightText({ rightComponentText: 'Save', onRightComponentPress }))
  press('Save')
  press('Save')
  expect(onRightComponentPress).toHaveBeenCalledOnce()
  // Awaiting act lets the code that waits for the promise run before the next press.
  await act(async () => end())
  press('Save')
  // The first and third press count, the second fell into the pending save.
  expect(onRightComponentPress).toHaveBeenCalledTimes(2)
})

test('the picture on the right of a header can be another one in the dark scheme', () => {
  const picture = { rightComponentImage: Sun, rightComponentImageDark: Moon, rightComponentLabel: 'Light' }
  // Looks the button up anew each time, as a change of scheme may replace its elements.
  const getPicture = () => screen.getByRole('button', { name: 'Light' }).innerHTML
  openPage(QXHeader.QXNoBackHeaderWithRightImage(picture))
  const light = getPicture()
  act(() => showColorScheme('dark'))
  expect(getPicture()).not.toBe(light)
})
