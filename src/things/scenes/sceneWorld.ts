import type { Thing } from '../model/Thing'
import type { SceneEntity } from './SceneEntity'

/** What scene records ask of the stores of scenes, homes and things. The scene store connects it. */
export const sceneWorld = {
  findScene: (_id: string): SceneEntity | undefined => undefined,
  /** How many scenes this phone knows, of one of the cloud's kinds or of all, in one home or in all. */
  countScenes: (_kind?: string, _homeId?: string): number => 0,
  /** Somebody has deleted it: a list that hasn't come yet says nothing. */
  isSceneGone: (_id: string): boolean => false,
  /** A device or a group of the current home. */
  findThing: (_id: string): Thing | undefined => undefined,
  /** One of another home, as it was some time ago: for its name alone. */
  findElsewhere: (_id: string): Thing | undefined => undefined,
  /** The room that a thing stands in, if it has one. */
  getRoomName: (_thing: Thing): string => '',
  /** Which operations of a plug-in device start switched off, and by whose default. */
  getInitRules: (_device: Thing, _isCondition: boolean): Record<string, any> | undefined => undefined,
  isOwnHome: (_familyid: string): boolean => false,
  /** Where a new scene belongs: who is a guest in the current home builds it at home. */
  getHomeOfNewScene: (): { id?: string; name?: string } | undefined => undefined,
}
