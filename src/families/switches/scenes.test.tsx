import { expect, it, onTestFinished } from 'vitest'
import { ThingsStore } from '../../things/model/ThingsStore'
import { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../things/scenes/sceneDevices'
import { sceneWorld } from '../../things/scenes/sceneWorld'
import { aHome } from './aHome'

const tags = { qx_channel_name: ['Lamp', 'Fan', 'Shelf', 'Door'] }
const channels = (words: Record<number, string>) => ({
  switches: Object.entries(words).map(([outlet, word]) => ({ outlet: Number(outlet), switch: word })),
})
function aSceneHome(uiid: number) {
  const { findThing } = sceneWorld
  sceneWorld.findThing = (id) => ThingsStore.findDeviceEntityById(id)
  onTestFinished(() => void (sceneWorld.findThing = findThing))
  return aHome({ uiid, tags }).things[0]!.deviceid
}

it.each([
  ['a socket', 1, { switch: 'off' }, 'Off'],
  ['a switch', 6, channels({ 0: 'flip' }), 'Toggle'],
  ['a strip of sockets', 4, channels({ 0: 'on', 2: 'off' }), 'Lamp On、Shelf Off'],
  ['a wall switch', 211, { ...channels({ 1: 'on' }), lightSwitch: 'off' }, 'Fan On, Ambient light Off'],
])('tells what a scene does with %s, and keeps it', (_, uiid, params, words) => {
  const task = SceneDeviceTask.createFromServerData({ deviceid: aSceneHome(uiid), params })
  expect(task.getOperationDesc()).toBe(words)
  task.operations = [...task.operations]
  expect(task.getServerData()['params']).toEqual(params)
})

it.each([
  ['a socket', 1, "update.params.switch=='on'", 'On'],
  ['a switch with four channels', 9, "update.params.switches[1].switch=='on'", 'Fan On'],
  ['a wall switch', 211, 'update.params.slide==1', 'Slide over the switch'],
])('tells when %s starts a scene', (_, uiid, expression, words) => {
  const trigger = SceneDeviceTriggerInfo.createFromServerData({ deviceid: aSceneHome(uiid), expression })
  expect(trigger.getOperationDesc()).toBe(words)
  trigger.operations = [...trigger.operations]
  expect(trigger.getServerData()['expression']).toBe(expression)
})
