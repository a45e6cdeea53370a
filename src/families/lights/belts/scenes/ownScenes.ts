import { tagOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { mostOwnScenes, type OwnScene, withIds } from './ownScene'

/** The scenes that a belt's people have composed. Who has no list yet begins with the one that all of them once shared. */
export const ownScenesOf = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL): Stored<readonly OwnScene[]> =>
  tagOf<readonly OwnScene[]>(
    belt.thing,
    belt.getSceneTagUserKey(),
    (raw) => withIds(raw ?? belt.commonScenes),
    (next, fresh) => (next.length > Math.max(mostOwnScenes, fresh.length) ? 'OPERATE_FAIL' : undefined),
  )
