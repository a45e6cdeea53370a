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
const toStart = ({ name, family, params }: KnownDevice, defaultName: string): Start => ({
  name: name || defaultName,
  isNameless: !name,
  place: getFirstPlace(family),
  isBehindHub: Boolean(params?.parentid),
})

/**
 * The name and place that the page for a new device shows at first: those that the device has already, if it is at home. The
 * cloud is asked for them if this phone doesn't know them. `listed`: where a list of new devices has put the device; such a
 * list also has its newest name.
 */
export function useStart(deviceid: string, defaultName: string, listed?: KnownDevice['family']): Start {
  const [start, setStart] = useState(() => {
    const known = listed ? { name: defaultName, family: listed } : ThingsStore.findDeviceEntityById(deviceid)
    return known && toStart(known, defaultName)
  })
  useEffect(() => {
    if (start) return undefined
    let isOpen = true
    void readDevice(deviceid).then((known) => known && isOpen && setStart(toStart(known, defaultName)))
    return () => void (isOpen = false)
  }, [start, deviceid, defaultName])
  return start ?? toStart({}, defaultName)
}
