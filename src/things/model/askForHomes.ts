import { HomeHttp, type HomeList } from '../../connectivity/homes/HomeHttp'
import type { Home } from '../../connectivity/homes/records'
import { readWhole } from '../../connectivity/http/failure'
import { toText } from '../../core/util/outside'
import { readHomeRecords } from './homeRecords'
import { homeStore } from './HomeStore'

/** The cloud's answer to the request for all homes. */
export interface HomesAnswer {
  homes: Home[]
  /** The id of the home that was chosen last, maybe on another phone. */
  chosen: string
  /** The number of the request, as answers may overtake each other. */
  asked: number
}
let questions = 0

const askOnce = async (): Promise<HomeList> =>
  readWhole(await HomeHttp.httpReadHomeList(), ({ familyList }) => Array.isArray(familyList))

/** If the answer leaves out the rooms or members of a home, the known ones stay. */
function fill(home: Home): Home {
  const { roomList, members } = homeStore.homeList.find(({ id }) => id === home.id) ?? {}
  return { ...(roomList && { roomList }), ...(members && { members }), ...home }
}

/** Asks for all homes of the user. Fails with the cloud's answer. */
export async function askForHomes(): Promise<HomesAnswer> {
  const asked = ++questions
  let answer = await askOnce()
  if (!answer.familyList.length) answer = await askOnce() // every user has a home, unless the cloud says so twice
  const { familyList, currentFamilyId } = answer
  return { homes: readHomeRecords(familyList).map(fill), chosen: toText(currentFamilyId), asked }
}
