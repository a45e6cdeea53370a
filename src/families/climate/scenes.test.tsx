/*
 * Tests how scenes use the readings of climate switches: reading and writing a difference from
 * another device, naming that device, offering devices to compare with, and limiting the
 * conditions for one switch. Each test builds its own small home from the same list of types. The
 * remembered devices and the scene store are shared state outside that home, so the order of steps
 * within a test matters.
 */
import { expect, it } from 'vitest'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { VERIFY_CODE } from '../../things/scenes/sceneContract'
import { SceneStore } from '../../things/scenes/SceneStore'
import { loadSceneTypes } from '../../things/templates/later'
import { _getShowValue, filerDevice, rememberDevices } from './difference/difference'
import { DifferenceOperation } from './difference/DifferenceOperation'
import { verifyConditionLimit } from './probeSwitch/scenes'
import templates from './templates'

/** The sensor types are in another family; here only their numbers count. */
const sensors = [1770, 7001].map((uiid) => ({ ...templates[0]!, uiid }))
/**
 * The two sensors are copies of the first climate type with another uiid, which is enough to put
 * them into a home.
 */
const typeTemplates = [...templates, ...sensors]

it('compares a reading with another device’s', () => {
  const { things } = aHome(typeTemplates, { uiid: 15 }, { uiid: 1770, deviceid: 'cabin', name: 'Cabin' })
  const expression = "update.params.diff_temperature>=2&&update.params.diffTemperatureDevice=='cabin'"
  const [difference] = DifferenceOperation.createWithString(expression, things[0]!, 'diff_temperature')
  expect(difference!.value).toEqual({ sign: '>=', value: 2, deviceid: 'cabin' })
  expect([difference!.getServerStr(), difference!.getDesc()]).toEqual([
    expression,
    'Temperature difference (Cabin): at least 2 ℃',
  ])
  // The key decides what is read: an expression about temperature gives no operation for humidity.
  expect(DifferenceOperation.createWithString(expression, things[0]!, 'diff_humidity')).toEqual([])
  // A condition without a value has nothing to send.
  expect(new DifferenceOperation({ key: 'diff_humidity', device: things[0]! }).getServerStr()).toBe('')
  // In Celsius an exact half is kept, while 2.3 becomes 2; in Fahrenheit 4.5 becomes the whole
  // number 5.
  expect([_getShowValue(2.5, '℃'), _getShowValue(2.3, '℃'), _getShowValue(4.5, '℉')]).toEqual([2.5, 2, 5])
})

it('names a device of another home once its list has been read', () => {
  const [device] = aHome(typeTemplates, { uiid: 15 }).things
  const value = { sign: '<=', value: 2, deviceid: 'far' }
  const difference = new DifferenceOperation({ key: 'diff_temperature', device: device!, value, enable: true })
  // The same object is asked before and after the list is read, so the name has to be looked up at
  // each call, not kept from the first one.
  expect(difference.getDesc()).toBe('Temperature difference (Another device): at most 2 ℃')
  rememberDevices([{ deviceid: 'far', name: 'Cabin air' } as Thing])
  expect(difference.getDesc()).toBe('Temperature difference (Cabin air): at most 2 ℃')
})

it('offers all devices that measure the same for a comparison, even at zero degrees', () => {
  const { things } = aHome(
    typeTemplates,
    { uiid: 15, params: { currentTemperature: 20 } },
    { uiid: 15, params: { currentTemperature: 0, currentHumidity: 'unavailable' } },
    { uiid: 181 },
    { uiid: 1770 },
    { uiid: 7001 },
  )
  const offered = (type: 'temperatureDifference' | 'humidityDifference') =>
    filerDevice(things, things[0]!, type).map(({ uiid }) => uiid)
  // The first switch is the one that asks, so the 15 in the result is the second switch: its 0
  // degrees count as a reading, but its unavailable humidity doesn't. The 181 has reported nothing
  // and is left out.
  expect([offered('temperatureDifference'), offered('humidityDifference')]).toEqual([[15, 1770], [1770]])
})

it('refuses the 51st limit for one switch, but never a limit that is already saved', async () => {
  const { things } = aHome(typeTemplates, { uiid: 181, deviceid: 'probe' })
  await loadSceneTypes(things)
  const bounds = 'update.params.currentTemperature>=20&&update.params.currentTemperature<=30'
  const trigger = (expression: string) => ({
    triggerType: 'device',
    deviceInfo: { deviceid: 'probe', expression },
  })
  const aScene = (id: string, expression: string) => ({
    id,
    name: id,
    sceneType: 'condition',
    condition: { type: 'or', triggers: [trigger(expression)] },
  })
  // Each of the 25 scenes has a lower and an upper bound for the same probe, which makes 50
  // limits; one more bound is the 51st.
  SceneStore.setSceneList(Array.from({ length: 25 }, (_, index) => aScene(`${index}`, bounds)))
  const [saved] = SceneStore.sceneList[0]!.condition!.triggers
  const { operations } = saved!.deviceInfo!
  // Copies a saved operation but gives it a new value and a new id, so it counts in addition to
  // the saved ones.
  const createNewCondition = (keys: object) => ({
    id: 'new',
    deviceInfo: { device: { deviceid: 'probe' }, operations: [{ ...operations[0]!, value: keys }] },
  })
  expect(verifyConditionLimit(createNewCondition({ minValue: 1 }))).toEqual({
    error: VERIFY_CODE.SCENE_UJM8_TEMP_LIMIT,
  })
  expect(verifyConditionLimit(saved!)).toBe(false)
  const { condition } = SceneStore.sceneList[0]!
  expect(condition!.verify().error).toBe(VERIFY_CODE.SUCCESS)
  // With no scenes stored, the same condition passes, which shows that the saved limits caused the
  // refusal and not the condition itself.
  SceneStore.clearSceneStore()
  expect(verifyConditionLimit(createNewCondition({ minValue: 1 }))).toBe(false)
})
