import { toNumber } from '../../../core/util/outside'
import { curtainKinds } from '../../../things/kits/motor/moving'
import type { Thing } from '../../../things/model/Thing'

const usual = 'curtains'

/** The kind of curtain that the owner has chosen; until then two panels. */
export const getKind = ({ tags }: Thing): (typeof curtainKinds)[number] =>
  curtainKinds[toNumber(tags?.curtainType) - 1] ?? usual
