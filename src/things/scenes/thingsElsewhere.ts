import { observable, runInAction } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { loadSceneTypes } from '../templates/later'
import { fetchThings } from './completeDevices'
import type { SceneEntity } from './SceneEntity'
import { SceneStore } from './SceneStore'
import { sceneWorld } from './sceneWorld'

/** Nobody waits for them: the rest comes with the next look at the list. */
const atOnce = 50

const things = observable.map<string, Thing>({}, { deep: false })
const asked = new Set<string>()
/** Whose they are, and from which home they were seen. */
let user = ''
let here = ''
sceneWorld.findElsewhere = (id) => (user === currentUserStore.apikey ? things.get(id) : undefined)

/** What automations of other homes wait for and switch. Their names are good for the list; whoever acts asks for them again. */
export async function learnThingsElsewhere(): Promise<void> {
  const { apikey } = currentUserStore
  const { id: homeId } = homeStore.currentHome
  if (user !== apikey) runInAction(() => things.clear())
  // whoever comes from another home may have changed names there
  if (user !== apikey || here !== homeId) asked.clear()
  user = apikey
  here = homeId
  // the things of this home come by themselves
  const isElsewhere = ({ familyid }: SceneEntity) => ThingsStore.isWhole || familyid !== homeId
  const automations = SceneStore.getInterSceneList(SceneStore.sceneList).filter(isElsewhere)
  const named = automations.flatMap(({ condition, taskList }) => [
    ...condition!.checkNeedRequestDeviceInfo(),
    ...taskList.flatMap((task) => task.checkDeviceInfo()),
  ])
  const ids = [...new Set(named)].filter((id) => !asked.has(id)).slice(0, atOnce)
  if (!ids.length) return
  for (const id of ids) asked.add(id)
  const found = await fetchThings(ids).catch(() => undefined)
  if (user !== apikey) return
  if (!found) return ids.forEach((id) => asked.delete(id))
  await loadSceneTypes(found)
  runInAction(() => found.forEach((thing) => things.set(thing.groupId || thing.deviceid, thing)))
}
