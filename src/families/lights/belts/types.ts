/*
 * Builds the table of the LED strip types 137, 173 and 159, one lightType row each. The rows share
 * a base and differ in protocol, page and scenes, though 173 and 159 have the same protocol and
 * the same scenes. Scene code is imported inside later, so it isn't among this module's static
 * imports.
 */
import { onOffTimers } from '../../../things/kits/timers'
import { later } from '../../../things/templates/later'
import type { Thing } from '../../../things/model/Thing'
import type { TemplateRow } from '../../../things/templates/template'
import { lightType } from '../shared/lightType'
import { linkedPage } from '../linked/connecting'
import { RHYTHMIC_LIGHT_BELT_BRISKO_2_PROTOCOL, RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from './protocol/BELT_PROTOCOL'

/** LED strips of the first series, whose page has colour wheels. */
const olderModels: readonly string[] = ['SIM-137-1']

/**
 * Spread first in each row, so a row's own field of the same name would win.
 */
const common = {
  lamp: 'strip',
  device: { requestPriority: { ble: 9, wifi: 29 } },
  pageProps: linkedPage,
  timers: onOffTimers,
} as const

/** LED strips that are controlled by Bluetooth and over the cloud. */
const types: readonly TemplateRow[] = [
  lightType({
    ...common,
    uiid: 137,
    name: 'Light belt',
    page: 'UIID173_Rhythmic_LightBelt_DetailScreen',
    protocol: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL,
    scenes: later(async () => (await import('./actions/operations')).modeBelts),
    more: {
      detailTemplate: {
        // Picks the page per device: extra.model 'SIM-137-1' opens the UIID137 page, while another
        // model or none opens the UIID173 page.
        getTransitionPage: ({ extra }: Thing) =>
          olderModels.includes(extra.model ?? '')
            ? 'UIID137_Rhythmic_LightBelt_DetailScreen'
            : 'UIID173_Rhythmic_LightBelt_DetailScreen',
      },
    },
  }),
  lightType({
    ...common,
    uiid: 173,
    name: 'Light belt with 45 scenes',
    page: 'UIID173_Rhythmic_LightBelt_DetailScreen',
    protocol: RHYTHMIC_LIGHT_BELT_BRISKO_2_PROTOCOL,
    scenes: later(async () => (await import('./actions/operations')).mapBelts),
  }),
  lightType({
    ...common,
    uiid: 159,
    name: 'Light belt, two ends',
    page: 'UIID159_Rhythmic_LightBelt_DetailScreen',
    protocol: RHYTHMIC_LIGHT_BELT_BRISKO_2_PROTOCOL,
    scenes: later(async () => (await import('./actions/operations')).mapBelts),
  }),
]

export default types
