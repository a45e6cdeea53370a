import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { AnyState } from './abilities'
import type { PROTOCOL } from './PROTOCOL'

/** The class of a type's state object. */
export type ProtocolClass<P extends PROTOCOL = AnyState> = new (params: Params, thing: Thing) => P

type AnyClass = abstract new (params: any, thing: any) => PROTOCOL
/** A thing's state object as one of these classes; nothing for other types, and when the device's state couldn't be read. */
export function stateOf<Classes extends readonly AnyClass[]>(
  thing: Thing | undefined,
  ...classes: Classes
): InstanceType<Classes[number]> | undefined {
  const protocol: PROTOCOL | undefined = thing?.protocol
  return classes.some((one) => protocol instanceof one) ? (protocol as InstanceType<Classes[number]>) : undefined
}
