import { useEffect, useState } from 'react'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { type KnownDevice, readDevice } from '../run/registration'
import { getFirstPlace, type Place } from './place'

/** What the page for a new device's name and place shows at first. */
export interface Start {
  name: string
  /** The name is a proposal that the cloud doesn't have yet. */
  isNameless: boolean
  place: Place
  /** The device can't leave the home where its hub is. */
  isBehindHub: boolean
}
/**
 * The name and place that the page for a new device shows at first: those that the device has already, if it is at home.
 * `listed`: where a list of new devices has put it; such a list also has its newest name.
 */
export function useStart(deviceid: string, defaultName: string, listed?: KnownDevice['family']): Start {
  const read = ({ name, family, params }: KnownDevice): Start => ({
    name: name || defaultName,
    isNameless: !name,
    place: getFirstPlace(family),
    isBehindHub: Boolean(params?.parentid),
  })
  const [start, setStart] = useState(() => {
    const thing = listed ? undefined : ThingsStore.findDeviceEntityById(deviceid)
    const known = thing ?? (listed ? { name: defaultName, family: listed } : {})
    return { ...read(known), isSure: Boolean(thing || listed) }
  })
  const { isSure } = start
  useEffect(() => {
    let isOpen = !isSure
    if (isOpen)
      void readDevice(deviceid).then((known) => {
        if (known && isOpen) setStart({ ...read(known), isSure: true })
      })
    return () => void (isOpen = false)
  }, [deviceid, isSure]) // oxlint-disable-line react/exhaustive-deps -- once for each device
  return start
}
