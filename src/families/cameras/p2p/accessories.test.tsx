import { render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { IOTCameraAccessoryPanel, PanelEntry } from './accessories'

test('devices connected to a camera can be moved without a picture, even if the camera itself can’t turn', () => {
  const press = vi.fn()
  const renderPanel = (uiid: number, canTurn: boolean, hasPicture: boolean) => {
    const device = aHome(templates, { uiid }).things[0]!
    const { unmount } = render(
      <>
        <PanelEntry {...{ device, canTurn, hasPicture }} onPress={press} />
        <IOTCameraAccessoryPanel {...{ device, canTurn }} onPressPTZDirect={press} />
      </>,
    )
    const names = ['Turn the camera', 'Accessories', 'Left', 'A']
    const found = names.filter((name) => screen.queryAllByRole('button', { name }).length)
    const rests = screen.queryAllByRole('button').some((one) => one.getAttribute('aria-disabled') === 'true')
    unmount()
    return [found, rests]
  }
  expect(renderPanel(224, false, false)).toEqual([['Accessories', 'A'], false])
  expect(renderPanel(224, true, false)).toEqual([['Turn the camera', 'Left', 'A'], false])
  expect(renderPanel(87, true, false)).toEqual([['Turn the camera', 'Left'], true])
  expect(renderPanel(87, false, true)).toEqual([[], false])
})
