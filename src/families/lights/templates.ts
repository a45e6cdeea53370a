/*
 * Gathers the template rows of the lamps into one flat, read-only list. Modules that export a
 * single row stand in it as they are, and those that export several are spread.
 */
import type { TemplateRow } from '../../things/templates/template'
import bedLamp from './bedLamp/type'
import dimmers from './bulbs/dimmers'
import fiveColorBulb from './bulbs/fiveColorBulb'
import lanLight from './bulbs/lanLight'
import oneColorBulb from './bulbs/oneColorBulb'
import ceilingLights from './ceiling/ceilingLights'
import belts from './belts/types'
import clockLight from './clockLight/type'
import partnerDimmers from './dimmers/types'
import listeningLights from './radio/types'
import hueLamp from './hue/type'
import partnerBulb from './partnerBulb/type'
import matterLight from './matter/type'
import candle from './candle/type'
import partnerClouds from './partnerCloud/types'
import wifiBelts from './wifiBelts/types'
import zigbee from './zigbee/types'

/**
 * A module that changes from one row to a list must be spread here too, or the list would be
 * nested and no longer fit the type.
 */
const templates: readonly TemplateRow[] = [
  oneColorBulb,
  fiveColorBulb,
  bedLamp,
  lanLight,
  ...dimmers,
  ...ceilingLights,
  ...zigbee,
  ...belts,
  clockLight,
  ...listeningLights,
  ...wifiBelts,
  candle,
  ...partnerClouds,
  ...partnerDimmers,
  matterLight,
  hueLamp,
  partnerBulb,
]

export default templates
