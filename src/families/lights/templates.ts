import type { TemplateRow } from '../../things/templates/template'
import bedLamp from './bedLamp/type'
import dimmers from './bulbs/dimmers'
import fiveColorBulb from './bulbs/fiveColorBulb'
import lanLight from './bulbs/lanLight'
import oneColorBulb from './bulbs/oneColorBulb'
import ceilingLights from './ceiling/ceilingLights'
import belts from './belts/types'
import clockLight from './clockLight/type'
import zigbee from './zigbee/types'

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
]

export default templates
