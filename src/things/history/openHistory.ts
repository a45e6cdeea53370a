import type { Routes, ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import type { Thing } from '../model/Thing'
import { openPlugin } from '../plugins/openPlugin'
import { opensPlugin } from '../plugins/pluginTypes'

const getRoute = ({ template }: Thing): string =>
  template.settingTemplate.operateHistoryScreen ?? ('OperateHistoryRecordScreen' satisfies keyof Routes)

/** Whether there is a page that shows what was done with the thing. */
export const hasHistory = (thing: Thing): boolean => thing.isDynamicDevice || hasRoute(getRoute(thing))

/** Opens the history of a thing. Plug-ins have a page of their own for it. */
export function openHistory(navigation: ScreenNavigation, thing: Thing): void {
  if (opensPlugin(thing)) openPlugin(thing, 'OperationRecord')
  else navigation.navigate(getRoute(thing), { thing })
}
