/*
 * Builds a simulated world with one account and adds a device to its first home for each plan. The
 * app's side gets a matching `Thing` at the same index, so `devices[i]` and `things[i]` are the
 * same device seen from either end. `joinPhone` then links the two, and the app's shared
 * connectivity objects are pointed at these things. As those objects and the user store are
 * shared, one home should be open at a time and closed after use.
 */
import { bluetoothWorld } from '../../../src/connectivity/bluetooth/bluetoothWorld'
import { lanWorld } from '../../../src/connectivity/lan/lanWorld'
import { matterWorld } from '../../../src/connectivity/matter/matterWorld'
import type { Command, Transport } from '../../../src/connectivity/operator/transport'
import { operatorWorld } from '../../../src/connectivity/operator/operatorWorld'
import { currentUserStore } from '../../../src/core/session/CurrentUserStore'
import { Thing } from '../../../src/things/model/Thing'
import { PROTOCOL } from '../../../src/things/protocol/PROTOCOL'
import { mixinUpdateParams } from '../../../src/things/protocol/statePools'
import type { Params } from '../../../src/things/templates/template'
import type { ThingPlan } from '../../world/types'
import { World } from '../../world/World'
import { joinPhone } from './joinPhone'

/** A device that belongs to the user. */
class Device extends Thing {
  belongToCurrentUser(): boolean {
    return true
  }
}

/** Keeps the params of a device of any type. */
class State extends PROTOCOL {
  /**
   * Updates are merged: after `{ a: 1 }` and then `{ b: 2 }` it holds both, and a repeated key
   * takes its newest value.
   */
  shown: Params = {}
  override updateParams = mixinUpdateParams((params) => void Object.assign(this.shown, params), this)
}

/** Returns the params that the app shows of a device. */
export const getShown = ({ protocol }: Thing): Params => (protocol as State).shown

/** For tests: a simulated home and the app's own view of it, with the phone's radios between the two. */
export function openHome(files: object[], plans: ThingPlan[]) {
  const world = new World()
  const account = world.addAccount({ region: 'eu', countryCode: '+49' })
  const [home] = world.getHomes(account)
  const devices = plans.map((plan) => world.addThing(home!, plan))
  const things = devices.map(({ itemData }) => {
    // Cloned so that nested params aren't shared: a change on one side reaches the other only
    // through a transport or a message.
    const { deviceid, apikey, devicekey, online, params } = structuredClone(itemData)
    const thing = Object.assign(new Device(), { deviceid, apikey, devicekey, online, params })
    thing.template = { device: { size: 1, wave: [] } } as unknown as Thing['template']
    thing.protocol = new State(thing.params, thing)
    thing.protocol.updateParams(params, 'updateFromServer')
    return thing
  })
  const disconnect = joinPhone(world, files)
  // Kept before the next line overwrites the shared store, so that `close` can put it back.
  const user = { apikey: currentUserStore.apikey, at: currentUserStore.at }
  Object.assign(currentUserStore, { apikey: account.apikey, at: 'token' })
  const find = (deviceid: string) => things.find((thing) => thing.deviceid === deviceid)
  operatorWorld.findDeviceEntityById = find
  bluetoothWorld.findThing = find
  lanWorld.getThings = matterWorld.getThings = () => things
  lanWorld.onMdnsServiceEvent = (kind, txt, name) => {
    const thing = things.find(({ deviceid }) => name.includes(deviceid))
    if (!thing) return
    thing.mdns = kind === 'update'
    // A record without `params` is passed on whole; kinds other than "update" only clear the flag.
    if (thing.mdns) thing.protocol.handleMdnsUpdate(txt['params'] ?? txt, txt)
  }

  return {
    world,
    devices,
    things,
    /** Sends a command on one transport. */
    send: (transport: Transport, thing: Thing, params: Params, options: Partial<Command> = {}) =>
      transport.send({
        thing,
        params,
        // `options` is spread after this, so a test can replace it.
        update: (target, accepted) => target.updateParams(accepted, transport.sign),
        ...options,
      }),
    close() {
      disconnect()
      world.clock.stop()
      Object.assign(currentUserStore, user)
    },
  }
}
