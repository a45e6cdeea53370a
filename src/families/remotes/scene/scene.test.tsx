/*
 * Checks the text of a scene remote's list row as reports come in: empty before any press, then
 * the button's name, the kind of press and its time.
 */
import { expect, test } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { SceneRemoteListStatus } from './SceneRemoteListStatus'

test('a scene remote shows its last press, and the day unless that is today', () => {
  const tags = { qx_channel_name: ['Reading', 'Film'] }
  const [remote] = aHome(templates, { uiid: 174, tags }).things
  const read = () => SceneRemoteListStatus.getRowStatusText(remote!)
  expect(read()).toBe('')
  // Five seconds past midnight has today's date at whatever hour the test runs, and reads 00:00.
  const today = new Date().setHours(0, 0, 5)
  remote!.updateParams({ outlet: 0, key: 0, actionTime: today })
  expect(read()).toBe('Reading, pressed once · 00:00')
  // Months count from 0, so this is 6 January 2020 at 07:05.
  remote!.updateParams({ outlet: 1, key: 1, actionTime: new Date(2020, 0, 6, 7, 5).getTime() })
  expect(read()).toMatch(/^Film, pressed twice · .*6 Jan.*07:05$/)
})
