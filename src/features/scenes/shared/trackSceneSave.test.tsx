/*
 * Builds a scene from data in the server's form, saves it to the statistics through
 * trackSceneSave, and checks what reaches GAManager. The spy takes the place of the real sender,
 * so nothing leaves the test. The expected parameters pin down both the names of the keys and the
 * fact that equal kinds are reported once.
 */
import { expect, it, vi } from 'vitest'
import { GAManager } from '../../../connectivity/statistics/GAManager'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { trackSceneSave } from './trackSceneSave'

it('a saved scene is counted by what starts it and what it does', () => {
  const send = vi.spyOn(GAManager, 'sendInfoToGoogleAnalytics').mockReturnValue(undefined as never)
  // Two waits, of 1 and 5 seconds, are there on purpose. Both give the key Task_delay, and
  // Object.fromEntries keeps one entry for a repeated key, so the report holds a single Task_delay
  // and no lengths.
  const scene = SceneEntity.createFromServerData({
    id: 's',
    sceneType: 'condition',
    condition: {
      type: 'or',
      triggers: [{ triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1], hour: 7 } }],
    },
    operations: [1, 5].map((seconds) => ({ actionType: 'delay', delayInfo: { seconds } })),
  })
  trackSceneSave(scene, 'add')
  // The second argument of the last call holds the parameters. toEqual fails on an extra key with
  // a value, so this also proves that neither the hour nor the seconds are sent along.
  expect(send.mock.lastCall![1]).toEqual({
    click_name: 'SceneAddSaveClick',
    Trigger_timer: 'timer',
    Task_delay: 'delay',
    SceneType: 'condition',
  })
  // The spy sits on a shared object, so it is taken off again for whatever runs later in the same
  // process.
  send.mockRestore()
})
