import { tagOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { maxOwnScenes, type OwnScene, withIds } from './ownScene'

/** The scenes that the user has composed for an LED strip; by default the list that all users once shared. */
export const ownScenesOf = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL): Stored<readonly OwnScene[]> =>
  tagOf<readonly OwnScene[]>(belt.thing, belt.getSceneTagUserKey(), (raw) => withIds(raw ?? belt.commonScenes), {
    check: (next, fresh) => (next.length > Math.max(maxOwnScenes, fresh.length) ? 'OPERATE_FAIL' : undefined),
  })
