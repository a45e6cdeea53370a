import type { Thing } from '../../../things/model/Thing'

const uiids = [5, 32, 126, 130, 182, 190, 7020, 7021, 7022]
/** It counts what it takes. */
export const isMeter = ({ uiid, groupThing }: Thing): boolean => uiids.includes(Number(uiid)) && !groupThing
