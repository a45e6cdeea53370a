import { StackActions } from '@react-navigation/native'
import type { ScreenNavigation } from '../../core/module'
import { globalNavigate, globalPush, navigationRef } from '../../core/navigation/navigation'
import type { Thing } from '../model/Thing'
import { DynamicDeviceHolder } from '../plugins/pluginBridge'

function isInFront(route: string, { deviceid, groupId }: Thing): boolean {
  if (DynamicDeviceHolder.getInstance().deviceId) return false // a plug-in's page covers it, and goes with the next one
  const front = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined
  const { thing } = (front?.params ?? {}) as { thing?: Thing }
  return front?.name === route && thing?.deviceid === deviceid && thing.groupId === groupId
}

/**
 * For `openThing`, where no page leads to the thing. One that is in front already isn't opened above itself: a camera's
 * picture goes on, and one step back leads away. Only a talk that is asked for begins the page anew.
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
