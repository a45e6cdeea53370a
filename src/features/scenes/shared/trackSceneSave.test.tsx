import { expect, it, vi } from 'vitest'
import { GAManager } from '../../../connectivity/statistics/GAManager'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { trackSceneSave } from './trackSceneSave'

it('a saved scene is counted by what starts it and what it does', () => {
  const send = vi.spyOn(GAManager, 'sendInfoToGoogleAnalytics').mockReturnValue(undefined as never)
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
  expect(send.mock.lastCall![1]).toEqual({
    click_name: 'SceneAddSaveClick',
    Trigger_timer: 'timer',
    Trigger_timer_content: 'Sun at 07:00',
    Task_delay: 'delay',
    Task_delay_content: '0 h 0 min 5 s',
    SceneType: 'condition',
  })
  send.mockRestore()
})
