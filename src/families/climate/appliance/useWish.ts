import { useState } from 'react'
import { commandThing, type CommandOptions } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

/**
 * Sends what somebody has pressed on a device's page, and knows which press still waits for its answer: that tile or gear
 * shows it. True when the device has accepted.
 */
export function useWish<Name extends string | number>(thing: Thing, options?: CommandOptions) {
  const [waiting, setWaiting] = useState<Name>()
  const send = async (name: Name, params: Params): Promise<boolean> => {
    setWaiting(name)
    try {
      return await commandThing(thing, params, options)
    } finally {
      setWaiting((latest) => (latest === name ? undefined : latest))
    }
  }
  return { waiting, send }
}
