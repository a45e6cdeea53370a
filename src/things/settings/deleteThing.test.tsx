/*
 * Checks how a deletion ends when the session changes meanwhile or the cloud's answer is lost. The
 * first test goes through the question, the request and the message with the network and dialogs
 * mocked; the second calls `deleteOnce` directly.
 */
import { runInAction } from 'mobx'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aSwitch } from '../kits/aSwitch'
import { deleteOnce } from '../model/forgetThing'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { SceneStore } from '../scenes/SceneStore'
import { askToDeleteThing } from './deleteThing'

it.each([
  ['the user sees how the deletion ends', 'me', ['Deleted']],
  ['a user who signs in during another’s deletion sees no message', 'another', []],
  ['nothing is said after a sign-out', '', []],
])('%s', async (_, next, messages) => {
  const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { at: apikey, apikey }))
  signIn('me')
  onTestFinished(() => void signIn(''))
  const toasts: string[] = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  // With false, `deleteThing` skips `closeAll`, so the empty navigation object below is never
  // used.
  vi.spyOn(LoadingUtil, 'during').mockResolvedValue(false)
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const remove = vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockImplementation(async () => {
    // Switches the account while the request is running, after `deleteThing` has noted the
    // `userId` that it compares afterwards.
    signIn(next)
    return { error: 0 }
  })
  SceneStore.setSceneList([])
  void askToDeleteThing(aSwitch(PROTOCOL, 1).thing, {} as never)
  await vi.waitFor(() => expect(remove).toHaveBeenCalled())
  // The message comes some promise steps after the request; a timer lets these finish, otherwise
  // the cases that expect no message could pass too early.
  await new Promise((done) => setTimeout(done))
  expect(toasts).toEqual(messages)
})

it('a deletion without an answer counts only if the cloud no longer has the device', async () => {
  const { thing } = aSwitch(PROTOCOL, 1)
  const request = vi.fn<() => Promise<never>>().mockRejectedValue(new Error('silence'))
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValueOnce({ thingList: [] })
  await expect(deleteOnce(thing, request)).resolves.toEqual({ error: 0 })
  // The cloud still lists the device, so the request's own error comes through.
  read.mockResolvedValueOnce({ thingList: [{ itemType: 1, itemData: { deviceid: thing.deviceid } }] })
  await expect(deleteOnce(thing, request)).rejects.toThrow('silence')
  // One request per call: `deleteOnce` looks the device up instead of sending again.
  expect(request).toHaveBeenCalledTimes(2)
})
