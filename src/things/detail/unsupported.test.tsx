/*
 * Checks that the page of a device whose type isn't known yet gives way to the device's own page
 * later. The requests stay open until the test answers them, first with a failure and then with
 * the list of plug-in types. That list alone opens nothing: the home has to be loaded once more
 * before the page is left.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import * as requests from '../../connectivity/http/request'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { addOpener } from '../cards/openThing'
import * as homepage from '../model/homepage'
import { ThingsStore } from '../model/ThingsStore'
import { thingWorld } from '../model/thingWorld'
import { followPluginTypes, isServedByPlugin, opensPlugin } from '../plugins/pluginTypes'
import { openPage } from './openPage'
import Page from './Uiid_Unsupport_DetailScreen'

vi.mock('../../connectivity/http/request', { spy: true })

test('a device that was opened before its type was known gets its own page', async () => {
  const answers: ((answer: object) => void)[] = []
  // Keeps each request pending and stores its resolver, so that `answers.shift()` settles the
  // oldest one.
  vi.mocked(requests.send).mockImplementation(() => new Promise((done) => answers.push(done as never)))
  thingWorld.isServedByPlugin = isServedByPlugin
  const opened: string[] = []
  // `push` returns the new length, so the opener yields true once it has noted a plug-in's thing.
  addOpener((_, thing) => opensPlugin(thing) && opened.push(thing.deviceid) > 0)
  const loadHome = () => {
    const itemData = { deviceid: 'fan', name: 'Fan', online: true, params: {}, tags: {}, extra: { uiid: 9101 } }
    ThingsStore.saveFirstPage([{ itemType: 1, itemData }])
    ThingsStore.onFinishPage()
  }
  const reload = vi.spyOn(homepage, 'reloadHome').mockImplementation(() => undefined)
  runInAction(() => (currentUserStore.at = 'token'))
  onTestFinished(followPluginTypes())

  loadHome()
  const { navigation } = openPage(Page, ThingsStore.findDeviceEntityById('fan'))
  expect(screen.getByRole('progressbar')).toBeTruthy()
  await act(async () => answers.shift()!({ error: 500 }))
  expect(screen.queryByText('Not supported yet')).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }))
  await act(async () => answers.shift()!({ error: 0, data: { list: [{ uiid: 9101 }] } }))
  expect(reload).toHaveBeenCalledOnce()
  expect(opened).toEqual([])
  // `reloadHome` is mocked above, so the reload that it would start is done by hand.
  act(loadHome)
  expect([navigation.pop.mock.calls.length, opened]).toEqual([1, ['fan']])
})
