import { runInAction } from 'mobx'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aSwitch } from '../kits/aSwitch'
import { PROTOCOL } from '../protocol/PROTOCOL'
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
  vi.spyOn(LoadingUtil, 'during').mockResolvedValue(false)
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const remove = vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockImplementation(async () => {
    signIn(next)
    return { error: 0 }
  })
  askToDeleteThing(aSwitch(PROTOCOL, 1).thing, {} as never)
  await vi.waitFor(() => expect(remove).toHaveBeenCalled())
  await new Promise((done) => setTimeout(done))
  expect(toasts).toEqual(messages)
})
