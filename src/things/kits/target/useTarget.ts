import { useEffect, useRef } from 'react'
import { commandThing, type CommandOptions } from '../../command/commandThing'
import { waitingValues } from '../../command/waitingValues'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'
import { useWaitingTarget } from './useWaitingTarget'
import { WaitingTarget } from './WaitingTarget'

/** Taps in quick succession become one command. */
const delay = 500

interface Options<Reported> extends CommandOptions {
  lowest: number
  highest: number
  getReported(thing: Thing): Reported
  /** Where the first step starts while the device hasn't reported its target. */
  getStart?(thing: Thing): number | undefined
  toParams(value: number, thing: Thing): Params
}

/** A target on a device's page that can be tapped and dragged. It goes out before any other command to the device. */
export function useTarget<Reported extends number | undefined>(thing: Thing, options: Options<Reported>) {
  const latest = useRef({ thing, options }) // a reload of the home makes a new record of the device
  useEffect(() => void (latest.current = { thing, options }))
  const target = useWaitingTarget(() => {
    const { lowest, highest } = options
    return new WaitingTarget<Reported>({
      lowest,
      highest,
      delay,
      getReported: () => latest.current.options.getReported(latest.current.thing),
      getStart: () => latest.current.options.getStart?.(latest.current.thing),
      send(value) {
        const { thing: device, options: now } = latest.current
        waitingValues.delete(device.deviceid)
        return commandThing(device, now.toParams(value, device), now)
      },
    })
  })
  const noteWaiting = () => waitingValues.set(thing.deviceid, () => void target.sendNow())
  return {
    shown: target.shown,
    /** Where the next step starts; the buttons are disabled without it. */
    from: target.from,
    /** Chooses a value with a tap. It is sent when no more taps follow. */
    choose(value: number): void {
      target.choose(value)
      noteWaiting()
    },
    /** Raises or lowers the value with a tap. Does nothing while the present value is unknown. */
    step(getNext: (from: number) => number): void {
      if (target.from !== undefined) this.choose(getNext(target.from))
    },
    /** Shows the value under the finger during a drag, and sends nothing yet. */
    show: (value: number) => target.show(value),
    /** Shows the device's own value again, after a touch that the phone has taken away. */
    cancel: () => target.cancel(),
    /** Sends the value at which a drag has ended. */
    set(value: number): void {
      target.show(value)
      void target.sendNow()
    },
  }
}
