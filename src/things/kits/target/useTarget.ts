import { useEffect, useRef } from 'react'
import { commandThing, type CommandOptions } from '../../command/commandThing'
import { waitingValues } from '../../command/waitingValues'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'
import { useWaitingTarget } from './useWaitingTarget'
import { WaitingTarget } from './WaitingTarget'

/** Taps that follow each other become one command. */
const patience = 500

interface Options<Reported> extends CommandOptions {
  lowest: number
  highest: number
  getReported(thing: Thing): Reported
  /** From where the first step leads while the device hasn't told its target. */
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
      patience,
      getReported: () => latest.current.options.getReported(latest.current.thing),
      getStart: () => latest.current.options.getStart?.(latest.current.thing),
      send(value) {
        const { thing: device, options: now } = latest.current
        waitingValues.delete(device.deviceid)
        return commandThing(device, now.toParams(value, device), now)
      },
    })
  })
  const waits = () => waitingValues.set(thing.deviceid, () => void target.sendNow())
  return {
    shown: target.shown,
    /** Where the next step begins; the buttons rest without it. */
    from: target.from,
    /** By a tap: it goes out when no more come. */
    choose(value: number): void {
      target.choose(value)
      waits()
    },
    /** The same, from where it stands; nothing as long as nobody knows that. */
    step(lead: (from: number) => number): void {
      if (target.from !== undefined) this.choose(lead(target.from))
    },
    /** Under the finger: nothing goes out yet. */
    show: (value: number) => target.show(value),
    /** The phone has taken the touch away. */
    cancel: () => target.cancel(),
    /** The finger has left it there. */
    set(value: number): void {
      target.show(value)
      void target.sendNow()
    },
  }
}
