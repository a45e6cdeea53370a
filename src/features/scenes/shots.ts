import { SceneActionTask } from '../../things/scenes/sceneActions'
import { requestAllSceneList } from '../../things/scenes/sceneService'
import { SceneStore } from '../../things/scenes/SceneStore'
import type { Shots } from '../../ui/gallery/shots'
import { HomeDevices } from '../../things/scenes/HomeDevices'

const nothing = () => undefined
const findScene = async (name: string) => {
  if (!SceneStore.isFinishRequest) await requestAllSceneList()
  return SceneStore.sceneList.find((scene) => scene.name === name)!
}

const shots: Shots = {
  'SceneAddOrUpdateScreen tap': async (phone) =>
    phone.open('SceneAddOrUpdateScreen', { scene: await findScene('Good morning') }),
  'SceneAddOrUpdateScreen automation': async (phone) =>
    phone.open('SceneAddOrUpdateScreen', { scene: await findScene('Desk follows the kettle') }),
  'SceneAddOrUpdateScreen empty': (phone) => phone.open('SceneAddOrUpdateScreen', { sceneType: 'auto' }),
  SceneSubmitScreen: async (phone) => phone.open('SceneSubmitScreen', { scene: await findScene('Tea time') }),
  SceneSuccessScreen: async (phone) => phone.open('SceneSuccessScreen', { scene: await findScene('Tea time') }),
  SceneDeviceListScreen: async (phone) =>
    phone.open('SceneDeviceListScreen', {
      scene: await findScene('Tea time'),
      isCondition: false,
      isNormal: true,
      allHomeDeviceData: new HomeDevices(),
      onSubmitDeviceInfo: nothing,
    }),
  SceneDeviceInfoPickerScreen: async (phone) =>
    phone.open('SceneDeviceInfoPickerScreen', {
      scene: await findScene('Tea time'),
      device: phone.thing('Ceiling lights'),
      isCondition: false,
      onSubmitDeviceInfo: nothing,
    }),
  SceneActionSceneSelectScreen: (phone) =>
    phone.open('SceneActionSceneSelectScreen', {
      isOperate: true,
      defaultAction: new SceneActionTask(),
      onSubmitActionInfo: nothing,
    }),
  SceneEditNoticeScreen: (phone) =>
    phone.open('SceneEditNoticeScreen', { defaultValue: 'Tea is ready', editNoticeCallBack: async () => true }),
  SceneNfcWriteInformationScreen: async (phone) =>
    phone.open('SceneNfcWriteInformationScreen', {
      isCondition: true,
      scene: await findScene('Tea time'),
      onSubmitDeviceInfo: nothing,
    }),
  NewSceneEffectiveDateTimeScreen: (phone) =>
    phone.open('NewSceneEffectiveDateTimeScreen', {
      effectiveDateTime: { type: 'range' },
      onSubmitEffectiveTime: nothing,
    }),
  SceneEffectiveDateTimeScreen: (phone) =>
    phone.open('SceneEffectiveDateTimeScreen', { onSubmitEffectiveTime: nothing, onPressDelete: nothing }),
  TimePickerSceneConditionScreen: (phone) => phone.open('TimePickerSceneConditionScreen', { onSubmitTime: nothing }),
  SceneSunInfoScreen: (phone) => phone.open('SceneSunInfoScreen', { onSubmitSunInfo: nothing }),
  LocalPickerScreen: (phone) => phone.open('LocalPickerScreen', { title: 'City', onPressSubmit: nothing }),
}

export default shots
