/*
 * Joins the template rows of all kinds of switches into one flat list, in which templates.test.tsx
 * allows each uiid only once.
 */
import advertising from './advertising/types'
import ammeter from './ammeter/type'
import common from './common/types'
import matterPlug from './matterPlug/type'
import metering from './metering/types'
import radar from './radar/types'
import receivers from './receivers/types'
import relays from './relay/types'
import split from './split/types'
import wallSwitch from './wallSwitch/type'

/**
 * Three of the imports are single rows and stand without a spread.
 */
export default [
  ...common,
  ...advertising,
  matterPlug,
  ...relays,
  ammeter,
  ...metering,
  ...radar,
  wallSwitch,
  ...receivers,
  ...split,
]
