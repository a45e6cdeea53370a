import type { Thing } from '../model/Thing'
import type { SceneEntity } from './SceneEntity'

/** What scene records need from the stores. `SceneStore` fills it in, as these records can't import the stores that import them. */
export const sceneWorld = {
  findScene: (_id: string): SceneEntity | undefined => undefined,
  /** Shows a changed scene in the list, until the list is read again. */
  showScene: (_scene: SceneEntity): void => undefined,
  /** Whether the scene has been deleted: false until the list has come. */
  isSceneGone: (_id: string): boolean => false,
  /** A device or a group of the current home, or one of another home as it was when last read. */
  findThing: (_id: string): Thing | undefined => undefined,
  /** Whether a device or group belongs to the current home, whose things are always up to date. */
  isHere: (_id: string): boolean => false,
  /** Whether another user's scene names this device or group. It may be in another home of that user. */
  isOthers: (_id: string): boolean => false,
  /** The room that a thing stands in, if it has one. */
  getRoomName: (_thing: Thing): string => '',
  /** Which operations of a plug-in device start switched off, and by whose default. */
  getInitRules: (_device: Thing, _isCondition: boolean): Record<string, any> | undefined => undefined,
  isOwnHome: (_familyid: string): boolean => false,
  /** The home of a new scene. Guests of the current home build it in a home of their own. */
  getHomeOfNewScene: (): { id?: string; name?: string } | undefined => undefined,
}
