/*
 * Runs signInAgain with an old token in the store against a cloud that first gives no answer and
 * then refuses with 402. Both runs share the store, the spies and the open plug-in, so the second
 * run's counts include those of the first.
 */
import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { DynamicDeviceHolder } from '../things/plugins/pluginBridge'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { ToastUtil } from '../ui/toasts/ToastUtil'
import { signInAgain } from './signInAgain'

test('without new tokens the user has to sign in, and an open plug-in closes, only if the cloud has refused them', async () => {
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  runInAction(() => Object.assign(currentUserStore, { at: 'old', rt: 'rt' }))
  const plugin = DynamicDeviceHolder.getInstance()
  plugin.setDeviceId('fan')
  currentUserStore.ports.refreshAt = async () => Promise.reject(new Error('silent'))
  await signInAgain()
  expect([toast.mock.calls.length, dialog.mock.calls.length, plugin.deviceId]).toEqual([1, 0, 'fan'])

  currentUserStore.ports.refreshAt = async () => ({ error: 402 })
  // Not awaited: its promise ends only after the dialog is confirmed, and the mocked dialog never
  // calls confirmCallBack.
  void signInAgain()
  await vi.waitFor(() => expect(dialog).toHaveBeenCalledOnce())
  expect([toast.mock.calls.length, plugin.deviceId]).toEqual([1, ''])
})
