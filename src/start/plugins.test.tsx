/*
 * Presses devices served by plug-ins before and after the plug-in code has loaded, and checks
 * which ones open and how often the loading mark is shown.
 */
import { expect, test, vi } from 'vitest'
import { firstPage } from '../core/launch/firstPage'
import { openThing } from '../things/cards/openThing'
import type { Thing } from '../things/model/Thing'
import { DynamicDownloadManager } from '../things/plugins/DynamicDownloadManager'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'
import { connectPlugins } from './plugins'

test('a press while the code for plug-ins is loading shows that, and the user may stop waiting', async () => {
  let load!: () => void
  // The plug-in code waits for the first page, so it keeps loading until `load` is called.
  vi.spyOn(firstPage, 'shown').mockReturnValue(new Promise((done) => (load = done)))
  const opened = vi.spyOn(DynamicDownloadManager.getInstance(), 'navigateToDynamicDetailScreen').mockResolvedValue()
  // The first wait ends with false, as when the user stops waiting.
  const wait = vi.spyOn(LoadingUtil, 'during').mockResolvedValueOnce(false)
  connectPlugins()
  const press = (uiid: number) => openThing({} as never, { uiid, isDynamicDevice: true, template: {} } as Thing)
  press(9101)
  wait.mockImplementation((work) => work.then(() => true))
  press(9102)
  expect(wait).toHaveBeenCalledTimes(2)
  load()
  // The press on 9101 was given up, so only 9102 opens.
  await vi.waitFor(() => expect(opened.mock.calls.map(([uiid]) => uiid)).toEqual([9102]))
  press(9103)
  await vi.waitFor(() => expect(opened).toHaveBeenCalledTimes(2))
  // Still two: a press after loading needs no mark.
  expect(wait).toHaveBeenCalledTimes(2)
})
