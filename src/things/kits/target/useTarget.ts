import { useEffect, useRef } from 'react'
import { commandThing, type CommandOptions } from '../../command/commandThing'
import { waitingValues } from '../../command/waitingValues'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'
import { useWaitingTarget } from './useWaitingTarget'
import { WaitingTarget } from './WaitingTarget'

/** Taps that follow each other become one command. */
const patience = 500

interface Options extends CommandOptions {
  lowest: number
  highest: number
  getReported(thing: Thing): number
  toParams(value: number, thing: Thing): Params
}

/** A target on a device's page that can be tapped and dragged. It goes out before any other command to the device. */
export function useTarget(thing: Thing, options: Options) {
  const latest = useRef({ thing, options }) // a reload of the home makes a new record of the device
  useEffect(() => void (latest.current = { thing, options }))
  const target = useWaitingTarget(() => {
    const { lowest, highest } = options
    return new WaitingTarget({
      lowest,
      highest,
      patience,
      getReported: () => latest.current.options.getReported(latest.current.thing),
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
    /** By a tap: it goes out when no more come. */
    choose(value: number): void {
      target.tap(value - target.shown)
      waits()
    },
    /** Under the finger: nothing goes out yet. */
    show: (value: number) => target.show(value),
    /** The finger has left it there. */
    set(value: number): void {
      target.show(value)
      void target.sendNow()
    },
  }
}
