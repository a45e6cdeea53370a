/*
 * Keeps one sun-based time as observable state and turns it from and into plain data: the
 * constructor reads the same four keys that getServerData writes, so one instance's output can
 * build another.
 */
import { observable, observableRef } from 'mobx'
import { toNumber, toText } from '../../core/util/outside'
import type { Params } from '../templates/template'

export const SCENE_SUN_INFO_TYPE = {
  SCENE_SUN_INFO_NULL_TYPE: '',
  SCENE_SUN_INFO_TYPE_RISE: 'sunrise',
  SCENE_SUN_INFO_TYPE_SET: 'sunset',
} as const
export type SceneSunType = (typeof SCENE_SUN_INFO_TYPE)[keyof typeof SCENE_SUN_INFO_TYPE]
export interface Position {
  latitude: number
  longitude: number
}

/** Sunrise or sunset somewhere, or some minutes before or after it. */
export class SceneSunInfo {
  @observable accessor type: SceneSunType = SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_NULL_TYPE
  @observable accessor offsetMinutes = 0
  /** The place whose sun counts: its name, and where it is. */
  @observable accessor cityStr = ''
  /**
   * Tracked by reference only: assign a new object to move the place, as changing its latitude in
   * place notifies no observer.
   */
  @observableRef accessor location: Position | undefined

  constructor(source?: Params) {
    if (!source) return
    this.type = source['type']
    this.offsetMinutes = toNumber(source['offsetMinutes'])
    this.cityStr = toText(source['cityStr'])
    this.location = source['location']
  }
  /**
   * The location is handed out as the same object, not a copy, so an instance built from this
   * result shares it.
   */
  getServerData(): Params {
    const { type, offsetMinutes, cityStr, location } = this
    return { type, offsetMinutes, cityStr, location }
  }
}
