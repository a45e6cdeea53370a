/*
 * Watches over a page about one accessory of a doorbell hub: each render looks the key up in the
 * hub's `subDevMap`, and an effect closes the page once the key is missing.
 */
import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { closeFrom } from '../../../core/navigation/navigation'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { toast } from '../../../ui/toasts/ToastUtil'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

/**
 * Without a state or a map, no key is found, so the accessory then counts as removed too.
 */
const hasAccessory = (thing: Thing, key: string): boolean =>
  key in (stateOf(thing, WIFI_DOORBELL_PROTOCOL)?.subDevMap ?? {})

/** Closes the page, and those above it, when its accessory has been removed. For observers. */
export function useAccessory(thing: Thing, key: string, navigation: ScreenNavigation, routeKey: string): void {
  const isGone = !hasAccessory(thing, key)
  // `isGone` is a boolean dependency, so further reports of the hub don't repeat the toast while
  // the accessory stays away.
  useEffect(() => {
    if (!isGone) return
    toast('ACCESSORY_GONE')
    closeFrom(navigation, routeKey)
  }, [isGone, navigation, routeKey])
}
