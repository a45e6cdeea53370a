import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { AnyState } from './abilities'
import type { PROTOCOL } from './PROTOCOL'

export type ProtocolClass<P extends PROTOCOL = AnyState> = new (params: Params, thing: Thing) => P

type AnyClass<P> = abstract new (params: Params, thing: Thing) => P
/** A thing's state object as the class that its type makes; nothing when the device's state couldn't be read. */
export function stateOf<P extends PROTOCOL>(thing: Thing | undefined, Protocol: AnyClass<P>): P | undefined {
  const protocol: PROTOCOL | undefined = thing?.protocol
  return protocol instanceof Protocol ? protocol : undefined
}
