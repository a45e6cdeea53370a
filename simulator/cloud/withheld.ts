import type { CloudFile } from '../http/Api'
import { homeNetworks } from '../world/homeNetworks'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'

// Commands with secrets, which the cloud passes on and doesn't store: Wi-Fi passwords, and the PIN of a device's buttons.

const maxFrequency = 5000 // MHz: devices hear the lower band alone
/** How long a device is away from the network, in ms: when it finds the new Wi-Fi, and when it looks for it in vain. */
const changeTime = 4000
const searchTime = 15_000

/** Moves a device to another Wi-Fi. If that fails, it returns to the old one after a while. */
function joinWifi(thing: SimThing, { ssid, password }: Params, world: World): void {
  const network = homeNetworks.find((one) => one.ssid === ssid && one.password === password)
  const isFound = network !== undefined && network.frequency < maxFrequency
  world.clock.after(500, () => world.setOnline(thing, false))
  world.clock.after(isFound ? changeTime : searchTime, () => {
    world.setOnline(thing, true)
    if (isFound) world.report(thing, { ssid })
  })
}

/** Passes such commands on to the device, and stores what isn't secret: the Wi-Fi's name, and how the buttons work. */
const withheld: CloudFile = ({ world }) => {
  const command = world.command.bind(world)
  world.command = (thing, params, source) => {
    const { NO_SAVE_DB: isWithheld, ssid, controlType } = params
    if (!isWithheld || (ssid === undefined && controlType === undefined)) return command(thing, params, source)
    const answer = command(thing, controlType === undefined ? {} : { controlType }, source)
    if (!answer.error && ssid !== undefined) joinWifi(thing, params, world)
    return answer
  }
}

export default withheld
