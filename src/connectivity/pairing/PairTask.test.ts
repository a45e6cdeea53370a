import { expect, test, vi } from 'vitest'
import * as crypto from '../../core/util/crypto'
import { PairStepFactory, PairTask } from './PairTask'

class Steps extends PairStepFactory {
  finish: (result: unknown) => void = () => undefined
  seen: object = {}
  wait = (info: object) => {
    this.seen = { ...info }
    return new Promise((done) => (this.finish = done))
  }
  broken = async () => {
    throw new Error('a camera that left')
  }
}
const settle = () => new Promise((done) => setTimeout(done, 0))

test('a step gets what its `before` callback has saved, and passes its result to `after`', async () => {
  const factory = new Steps()
  const task = new PairTask(factory)
  task.savePairInfo({ ssid: 'Home', deviceid: 'old' })
  const after = vi.fn()
  const step = task.goStep('wait', () => task.savePairInfo({ deviceid: 'new' }), after)
  await settle()
  expect(factory.seen).toEqual({ ssid: 'Home', deviceid: 'new' })
  factory.finish('result')
  await step
  expect(after).toHaveBeenCalledExactlyOnceWith('result')
  await task.goStep('broken', undefined, after)
  expect(after).toHaveBeenLastCalledWith(undefined)
})

test('a paused task can be resumed, a stopped one can’t', async () => {
  const factory = new Steps()
  const task = new PairTask(factory)
  const after = vi.fn()
  void task.goStep('wait', undefined, after)
  await settle()
  task.pausePairTask()
  factory.finish(1)
  await settle()
  expect(after).not.toHaveBeenCalled()
  task.resumePairTask()
  await settle()
  expect(after).toHaveBeenCalledOnce()

  const before = vi.fn()
  task.pausePairTask()
  const held = task.goStep('wait', before, after)
  task.stopPairTask()
  await held
  await task.goStep('wait', before, after)
  expect(factory.end).toBe(true)
  expect([before.mock.calls.length, after.mock.calls.length]).toEqual([0, 1])
})

test('a step doesn’t run if its `before` callback stops the task', async () => {
  const factory = new Steps()
  const task = new PairTask(factory)
  await task.goStep('wait', () => task.stopPairTask(), vi.fn())
  expect(factory.seen).toEqual({})
})

test('no step begins after the task was stopped, also while the cipher is still loading', async () => {
  const factory = new Steps()
  factory.wait = vi.fn()
  const task = new PairTask(factory)
  vi.spyOn(crypto, 'loadCipher').mockImplementationOnce(async () => task.stopPairTask())
  await task.goStep('wait')
  expect(factory.wait).not.toHaveBeenCalled()
})
