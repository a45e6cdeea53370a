import type { Thing } from '../../../things/model/Thing'
import { getCandidates } from '../homeTab/homeThings'

export const getThingsIn = (roomId: string): Thing[] => getCandidates().filter(({ family }) => family.roomid === roomId)
