/*
 * Checks that `deleteHome` trusts the loaded list of devices only when that list is complete, and
 * that cancelling the wait asks nothing further. The stores, the cloud's answer and the dialog are
 * set up by hand, and the dialog's text shows which way the function took.
 */
import { runInAction } from 'mobx'
import { expect, it, onTestFinished, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { deleteHome } from './homeActions'

it('a home whose devices haven’t loaded yet isn’t deleted as an empty one', async () => {
  const homes = ['h', 'other'].map((id) => ({ id, name: id, familyType: 1 }))
  runInAction(() => {
    Object.assign(homeStore, { currentHome: homes[0], homeList: homes })
    // An empty list that isn't known to be whole: reading it as “no devices” would lead to the
    // plain question for deletion.
    Object.assign(ThingsStore, { thingsList: [], isKnownWhole: false })
  })
  onTestFinished(() => runInAction(() => void Object.assign(homeStore, { currentHome: {}, homeList: [] })))
  // The cloud reports one device, so the right way is the dialog that leads to the choice of a
  // home.
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([{}] as never)
  const ask = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  void deleteHome({} as never, homes[0] as never)
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
  expect(ask.mock.lastCall![0].confirmText).toBe('Choose a home')
  expect(ask.mock.lastCall![0].desc).toContain('rooms and scenes will be deleted')

  vi.spyOn(LoadingUtil, 'during').mockResolvedValue(false) // the user cancels instead of waiting
  await deleteHome({} as never, homes[0] as never)
  // Still the one dialog of the first call: the second returned before reaching any question.
  expect(ask).toHaveBeenCalledOnce()
})
