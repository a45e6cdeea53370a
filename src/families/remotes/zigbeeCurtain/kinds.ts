import { toNumber } from '../../../core/util/outside'
import { curtainKinds } from '../../../things/kits/motor/moving'
import type { Thing } from '../../../things/model/Thing'

const usual = 'curtains'

/** What hangs there, as its owner has chosen; two panels until then. */
export const getKind = ({ tags }: Thing): (typeof curtainKinds)[number] =>
  curtainKinds[toNumber(tags?.curtainType) - 1] ?? usual
