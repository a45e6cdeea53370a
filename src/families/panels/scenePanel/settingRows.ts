/*
 * Offers the two editing screens of the scene panel as rows of the device settings, each shown
 * only to the owner of a device that supports it.
 */
import { isOwners } from '../../../things/settings/deviceRows'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import {
  checkUIIDTemplate,
  DeviceFunctionCreator,
  FUNCTION_TYPE,
} from '../../../things/templates/DeviceFunctionCreator'

export default [
  {
    section: 'device',
    label: 'SCENE_EDITING',
    // This support is looked up in the setting template, while SET_REGION below is checked as a
    // feature.
    when: (thing) =>
      DeviceFunctionCreator.isSupportBySettingTemplate(thing, 'isSupportSceneSetting') && isOwners(thing),
    ...opens('SceneEditingScreen'),
  },
  {
    section: 'device',
    label: 'SET_REGION',
    when: (thing) => checkUIIDTemplate(thing, FUNCTION_TYPE.SET_REGION) && isOwners(thing),
    ...opens('SetAreaScreen'),
  },
] satisfies SettingItem[]
