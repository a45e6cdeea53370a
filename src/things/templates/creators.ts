import type { Thing } from '../model/Thing'
import type { AnyState } from '../protocol/abilities'
import type { ProtocolClass } from '../protocol/stateOf'
import type { Params } from './template'

/**
 * Makes the function with which a type creates its state object. The constructor only stores its arguments: fields of a
 * subclass are set up after it, so the first state is applied here, when the whole object is there.
 */
export const fresh =
  (Protocol: ProtocolClass) =>
  (params: Params, thing: Thing): AnyState => {
    const protocol = new Protocol(params, thing)
    const { rssi } = protocol
    protocol.adopt(params, thing)
    protocol.rssi = rssi // a new device's 0 means that it has measured nothing yet
    return protocol
  }

/** `fresh`, but a device that is loaded again keeps its state object, which pages may observe. */
export const reuse =
  (Protocol: ProtocolClass) =>
  (params: Params, thing: Thing): AnyState => {
    // A device may have been of another type before: unknown to the app, or set to another way of working.
    if (thing.protocol?.constructor !== Protocol) return fresh(Protocol)(params, thing)
    thing.protocol.adopt(params, thing)
    return thing.protocol
  }
