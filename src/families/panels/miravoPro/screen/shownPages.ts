import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { toList, toText } from '../../../../core/util/outside'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import { Gauge, Globe, LayoutGrid, Thermometer, WandSparkles } from '../../../../ui/icons'
import type { Picture } from '../../../../ui/touch/QXImage'
import { getShowable, type Kind, pageIds, pageOf } from '../pages/content'
import { getReadable, websitesOf } from '../pages/websites'
import { replaceReadable } from '../../shared/replaceReadable'
import { getThermostats } from '../thermostat/record'

/** A page of the panel's screen, by the name that the panel has for it. */
export interface ShownPage {
  readonly id: string
}
/** A page with its name and icon, as the app lists it. */
export interface PanelPage extends ShownPage {
  name: string
  icon: Picture
}
/** The id of the first page of devices, which can't be hidden. */
export const devicePage = 'thingList'
/** The name of the first page of devices. */
export const getFirstPageName = (panel: Thing): string =>
  pageOf(panel, 'device', 0).getKnown().name || I18n.t('DEVICE_ONE')

/** The pages that the panel shows, in their order. */
export const shownPagesOf = (panel: Thing): Stored<readonly ShownPage[]> =>
  paramsOf<readonly ShownPage[]>(
    panel,
    ['showablePannels'],
    (thing) =>
      // other clients have stored some pages twice
      [...new Set(toList<unknown>(DeviceHelper.addMiravoScenePannel(thing)).map(toText))].flatMap((id) =>
        id ? [{ id }] : [],
      ),
    (next) => {
      const ids = next.map(({ id }) => id)
      return { showablePannels: ids.includes(devicePage) ? ids : [devicePage, ...ids] }
    },
  )

/** Adds a page to the panel's screen, after all others. Call it when the page has got its first content. */
export const showPage = (panel: Thing, page: string): Promise<boolean> =>
  shownPagesOf(panel).change((fresh) =>
    DeviceHelper.getShowablePannelsParams(toCurrent(panel), page) ? [...fresh, { id: page }] : fresh,
  )

/** All pages that have content, except the first one. */
export function getPages(panel: Thing): PanelPage[] {
  const ofKind = (kind: Exclude<Kind, 'energy'>, defaultName: TextKey, icon: Picture) =>
    pageIds.flatMap((page) => {
      const id = getShowable(kind, page)
      const { name, items } = pageOf(panel, kind, page).getKnown()
      if (id === devicePage || !items.length) return []
      return [{ id, name: name || I18n.t(defaultName, { number: page + 1 }), icon }]
    })
  const others = [
    { id: 'thermostat', name: I18n.t('THERMOSTAT'), icon: Thermometer, size: getThermostats(panel).length },
    {
      id: 'energy',
      name: I18n.t('PANEL_ENERGY_PAGE'),
      icon: Gauge,
      size: pageOf(panel, 'energy', 0).getKnown().items.length,
    },
    { id: 'web', name: I18n.t('WEBPAGES'), icon: Globe, size: getReadable(websitesOf(panel).getKnown()).length },
  ]
  return [
    ...ofKind('device', 'PANEL_DEVICES_NUMBER', LayoutGrid),
    ...ofKind('scene', 'PANEL_SCENES_NUMBER', WandSparkles),
    ...others.filter(({ size }) => size > 0).map(({ size: _, ...page }) => page),
  ]
}

/** Splits these pages into shown ones, in the panel's order, and hidden ones. */
export function splitPages(record: readonly ShownPage[], pages: readonly PanelPage[]) {
  const shown = record.flatMap(({ id }) => pages.find((page) => page.id === id) ?? [])
  return { shown, hidden: pages.filter((page) => !shown.includes(page)) }
}
/**
 * The panel's record after the user has chosen to show these pages. Pages that this app doesn't know stay in their
 * places.
 */
export function arrangePages(
  record: readonly ShownPage[],
  pages: readonly PanelPage[],
  shown: readonly PanelPage[],
): ShownPage[] {
  const next = shown.map(({ id }) => ({ id }))
  return replaceReadable(record, ({ id }) => pages.some((page) => page.id === id), next)
}
