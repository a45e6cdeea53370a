/*
 * Gathers the device types of the panels family into one flat list of template rows; `hubs` is
 * spread because it holds several rows itself.
 */
import type { TemplateRow } from '../../things/templates/template'
import homeHub from './dorrik/type'
import hubs from './hub/types'
import matterBridge from './matterBridge/type'
import largePanel, { guardingPanel } from './miravoPro/type'
import tablet from './pimra/type'
import scenePanel from './scenePanel/type'
import switchPanel from './switchPanel/type'

const templates: readonly TemplateRow[] = [
  ...hubs,
  matterBridge,
  homeHub,
  largePanel,
  guardingPanel,
  switchPanel,
  scenePanel,
  tablet,
]

export default templates
