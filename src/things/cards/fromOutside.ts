import { StackActions } from '@react-navigation/native'
import type { ScreenNavigation } from '../../core/module'
import { globalNavigate, globalPush, navigationRef } from '../../core/navigation/navigation'
import type { Thing } from '../model/Thing'
import { DynamicDeviceHolder } from '../plugins/pluginBridge'

/** Whether the thing's page is the one on screen. */
function isInFront(route: string, { deviceid, groupId }: Thing): boolean {
  if (DynamicDeviceHolder.getInstance().deviceId) return false // a plug-in's page covers it, and goes with the next one
  const front = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined
  const { thing } = (front?.params ?? {}) as { thing?: Thing }
  return front?.name === route && thing?.deviceid === deviceid && thing.groupId === groupId
}

/**
 * The navigation for `openThing` if no page leads to the thing, as from a widget or a notice. A page that is in front already
 * isn't opened again, so that a camera's picture goes on. Only with `isNeedTalk`, after an answered call, it starts anew
 * with the microphone on.
 */
export const fromOutside = (thing: Thing, isNeedTalk = false): ScreenNavigation =>
  ({
    navigate: globalNavigate,
    push(route: string, params?: object) {
      const all = { ...params, isNeedTalk }
      if (!isInFront(route, thing)) globalPush(route, all)
      else if (isNeedTalk) navigationRef.dispatch(StackActions.replace(route, all))
    },
  }) as unknown as ScreenNavigation
