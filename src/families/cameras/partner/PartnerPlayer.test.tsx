import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { CameraPermissionUtil } from '../shared/CameraPermissionUtil'
import { PartnerPlayer } from './PartnerPlayer'

test('what the phone has asked a permission for waits for the picture, unless the user has gone', async () => {
  runInAction(() => (netWorkStore.network.isNetConnected = true))
  const player = new PartnerPlayer()
  const sent: string[] = []
  player.view = { send: (command) => void sent.push(command) }
  const press = async (meanwhile: () => void) => {
    player.play()
    player.take({ type: 'playSuccess' })
    vi.spyOn(CameraPermissionUtil, 'requestPermission').mockImplementationOnce(async () => {
      meanwhile()
      return true
    })
    await player.toggleRecord()
  }
  await press(() => player.leave())
  await press(() => player.rest()) // the question lies over the app
  expect(sent).not.toContain('startRecord')
  player.play()
  player.take({ type: 'playSuccess' })
  expect(sent.filter((command) => command === 'startRecord')).toHaveLength(1)

  await press(() => player.rest())
  player.take({ type: 'deviceOffline' })
  player.play()
  player.take({ type: 'playSuccess' })
  expect(sent.filter((command) => command === 'startRecord')).toHaveLength(1)
  player.leave()
})
