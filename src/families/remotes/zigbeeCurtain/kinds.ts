import { toNumber } from '../../../core/util/outside'
import { curtainKinds } from '../../../things/kits/motor/moving'
import type { Thing } from '../../../things/model/Thing'

const defaultKind = 'curtains'

/** The kind of curtain that the owner has chosen, or the default one. */
export const getKind = ({ tags }: Thing): (typeof curtainKinds)[number] =>
  curtainKinds[toNumber(tags?.curtainType) - 1] ?? defaultKind
