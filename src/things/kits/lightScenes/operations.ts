import type { Thing } from '../../model/Thing'
import type { SceneOperation } from '../../scenes/sceneContract'
import { createOperations, SceneDeviceTask } from '../../scenes/sceneDevices'
import type { Params } from '../../templates/template'

/** Turns a stored light into the device's scene actions, with which it is described and edited. */
export const readLight = (device: Thing, { index: _, ...params }: Params): SceneOperation[] =>
  Object.keys(params).length ? new SceneDeviceTask({ device }, { params }).operations : []
/** Creates the actions that the editor shows, with the values of the stored light. */
export const createLightOperations = (device: Thing, light: Params): SceneOperation[] =>
  createOperations(device, readLight(device, light), false)
/** Turns the edited actions back into the params that are stored. */
export const writeLight = (operations: readonly SceneOperation[]): Params =>
  Object.assign({}, ...operations.filter(({ disable }) => !disable).map((one) => one.getServerParams()))

/** The text for a stored light, such as its colour and brightness. */
export const describeLight = (device: Thing, light: Params): string =>
  readLight(device, light)
    .map((one) => one.getSentence(device.name, false) || one.getDesc())
    .filter(Boolean)
    .join(', ')
