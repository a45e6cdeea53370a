/*
 * Checks the pieces from which a scene's editor is built: operations that are written for the
 * cloud and read back, two controls as the user touches them, and the link between a sensor and a
 * camera. The operations are compared by value and by what they write, the controls by what they
 * report to their callback.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import type { Thing } from '../model/Thing'
import { DeviceFeatureScene, DeviceSceneDeviceOperation, DeviceSceneDeviceTrigger } from './deviceScenes'
import { EditNameOperation } from './EditNameOperation'
import { OnOffOperationComponent } from './OnOffOperationComponent'
import { SceneOperation } from './sceneContract'

// The same value goes through both forms: a term in a condition's expression, and the params of an
// action.
it('a stored action or condition is read with the same value', () => {
  const props = { key: 'switch', device: { uiid: 1 } as Thing }
  const operation = new SceneOperation({ ...props, value: 'on' })
  expect(operation.getServerStr()).toBe("update.params.switch=='on'")
  const expression = `update.params.power>100&&${operation.getServerStr()}`
  // Picks the term of the wanted key out of several joined by `&&`. The `power` term is there too,
  // but compares with `>`, and asking for it below gives an empty list.
  const [condition] = SceneOperation.createWithString(expression, props.device, 'switch')
  const [task] = SceneOperation.createWithObject(operation.getServerParams(), props.device, 'switch')
  expect([condition!.value, task!.value]).toEqual(['on', 'on'])
  expect(SceneOperation.createWithString(expression, props.device, 'power')).toEqual([])
  // A disabled operation writes nothing in either form, though it holds a value. copyValue takes
  // over both the 5 and the disabled state.
  const off = new SceneOperation({ ...props, value: 5, enable: false })
  expect([off.getServerStr(), off.getServerParams()]).toEqual(['', {}])
  operation.copyValue(off)
  expect(operation).toMatchObject({ value: 5, disable: true })
})

it('clearing a name restores the former one', () => {
  const sceneData = { name: 'Evening' }
  const operation = EditNameOperation.createWithProtocol({ key: 'name', device: {} as Thing, sceneData })
  const onChange = vi.fn()
  // The operation draws its own field and keeps what is typed, so its value can be read without
  // rendering again.
  render(operation.renderTaskPicker(onChange))
  fireEvent.change(screen.getByLabelText('Name'), { target: { value: 'Late' } })
  expect(operation.value).toBe('Late')
  fireEvent.click(screen.getByRole('button'))
  // The button goes back to the name in `sceneData`, not to an empty one, and reports it with its
  // key like any other change.
  expect([operation.value, onChange.mock.lastCall]).toEqual(['Evening', ['name', 'Evening']])
})

it('the user chooses between “On” and “Off”, and “Toggle” only with `showFlip`', () => {
  const onSubmitSwitch = vi.fn()
  const { rerender } = render(<OnOffOperationComponent defaultValue="on" onSubmitSwitch={onSubmitSwitch} />)
  fireEvent.click(screen.getByRole('radio', { name: 'Off' }))
  expect(onSubmitSwitch).toHaveBeenCalledWith('off')
  // The component keeps the choice itself: `defaultValue` is still “on”, yet the second button is
  // now the checked one.
  expect(screen.getAllByRole('radio').map((one) => one.getAttribute('aria-checked'))).toEqual(['false', 'true'])
  rerender(<OnOffOperationComponent showFlip onSubmitSwitch={onSubmitSwitch} />)
  expect(screen.getAllByRole('radio')).toHaveLength(3)
})

it('a camera films when a sensor reports', () => {
  const sensor = { deviceid: 's1', expression: 'update.params.smoke==1' }
  const trigger = new DeviceSceneDeviceTrigger(DeviceSceneDeviceTrigger.createBaseTrigger(sensor))
  // The camera acts, the sensor only names the event: its id `s1` and `desc` make up
  // `event/s1/CHECK_SMOKE_ALARM`, while `c1` is the device that gets the params.
  const action = DeviceSceneDeviceOperation.createBaseOperation({ deviceid: 'c1' }, sensor, {
    desc: 'CHECK_SMOKE_ALARM',
  })
  const operation = new DeviceSceneDeviceOperation(action)
  // The sensor's condition has to arrive unchanged in the trigger, and the camera's id both at the
  // top and in the action.
  expect(new DeviceFeatureScene({ deviceid: 'c1', trigger, operation }).getServerDeviceSceneParams()).toEqual({
    deviceid: 'c1',
    trigger: { triggers: [{ triggerType: 'device', deviceInfo: sensor }] },
    operation: {
      actionType: 'device',
      deviceInfo: {
        deviceid: 'c1',
        params: { startRecord: { event: 'event/s1/CHECK_SMOKE_ALARM' }, NO_SAVE_DB: 1 },
      },
    },
  })
})
