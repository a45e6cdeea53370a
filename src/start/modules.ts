/*
 * Gathers the modules of the app into two ordered lists. The device families form a list of their
 * own, because loadTypes.ts loads their templates by family name, and that same list is spread
 * into the full one, so a family added there joins both.
 */
import type { Module } from '../core/module'
import switches from '../families/switches/module'
import lights from '../families/lights/module'
import climate from '../families/climate/module'
import sensors from '../families/sensors/module'
import panels from '../families/panels/module'
import cameras from '../families/cameras/module'
import remotes from '../families/remotes/module'
import appliances from '../families/appliances/module'
import account from '../features/account/module'
import homes from '../features/homes/module'
import pairing from '../features/pairing/module'
import deviceSettings from '../features/device-settings/module'
import timers from '../features/timers/module'
import scenes from '../features/scenes/module'
import sharing from '../features/sharing/module'
import messages from '../features/messages/module'
import smartCentre from '../features/smart-centre/module'
import widgets from '../features/widgets/module'
import companions from '../features/widgets/companions/module'
import things from '../things/module'
import otherNames from './otherNames'
import type { Family } from '../things/templates/template'
import ui from '../ui/module'

/**
 * Plug-ins are not listed here; loadTypes.ts appends them. Family names are stored on the phone
 * between starts: after a renaming the stored name matches nothing, so the next start with such a
 * device loads all families once.
 */
export const families: readonly Family[] = [switches, lights, climate, sensors, panels, cameras, remotes, appliances]

/** Every module of the app. What they add to a slot appears in this order. */
export const modules: readonly Module[] = [
  ui,
  things,
  ...families,
  account,
  homes,
  pairing,
  deviceSettings,
  timers,
  scenes,
  sharing,
  messages,
  smartCentre,
  widgets,
  companions,
  otherNames,
]
