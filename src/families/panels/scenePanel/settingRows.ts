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
    when: (thing) =>
      DeviceFunctionCreator.isSupportBySettingTemplate(thing, 'isSupportSceneSetting') && thing.belongToCurrentUser(),
    ...opens('SceneEditingScreen'),
  },
  {
    section: 'device',
    label: 'SET_REGION',
    when: (thing) => checkUIIDTemplate(thing, FUNCTION_TYPE.SET_REGION) && thing.belongToCurrentUser(),
    ...opens('SetAreaScreen'),
  },
] satisfies SettingItem[]
