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
let requestCount = 0

const askOnce = async (): Promise<HomeList> =>
  readWhole(await HomeHttp.httpReadHomeList(), ({ familyList }) => Array.isArray(familyList))

/** Adds the known rooms and members of a home if the cloud's answer leaves them out. */
function addKnownLists(home: Home): Home {
  const { roomList, members } = homeStore.homeList.find(({ id }) => id === home.id) ?? {}
  return { ...(roomList && { roomList }), ...(members && { members }), ...home }
}

/** Reads all homes of the user. Throws the cloud's answer after a failure. */
export async function askForHomes(): Promise<HomesAnswer> {
  const asked = ++requestCount
  let answer = await askOnce()
  if (!answer.familyList.length) answer = await askOnce() // most users have a home, so an empty list is only believed if it comes twice
  const { familyList, currentFamilyId } = answer
  return { homes: readHomeRecords(familyList).map(addKnownLists), chosen: toText(currentFamilyId), asked }
}
