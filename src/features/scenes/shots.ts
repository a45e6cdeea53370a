/*
 * Opens the scene screens one by one in a known state, for the gallery of shots. An entry's key
 * begins with the name of the screen, and further words tell apart several states of the same one.
 * The function behind it gets a phone, prepares the route params and opens the screen, or opens it
 * first and then presses a text. Scenes and devices are looked up by their English names, so these
 * must match the data that the gallery runs on. The entries share the scene store and the layout
 * setting, which are filled or set before the screen that reads them opens.
 */
import { I18n } from '../../core/texts/I18n'
import { SceneActionTask } from '../../things/scenes/sceneActions'
import { ensureScenes } from '../../things/scenes/sceneService'
import { SceneStore } from '../../things/scenes/SceneStore'
import type { Shots } from '../../ui/gallery/shots'
import { SceneEntity } from '../../things/scenes/SceneEntity'
import { buildIdea } from './ideas/buildIdea'
import { _getRecommendData, type IdeaKey } from './ideas/ideas'
import { SceneLogPager } from './log/SceneLogPager'
import { sceneLayout } from './sceneTab/sceneLayout'
import { awaitWholeHome } from '../../things/model/wholeHome'
import { HomeDevices } from '../../things/scenes/HomeDevices'

/**
 * Stands in for callbacks that a screen requires in its params. It does nothing, so confirming a
 * choice has no effect outside the screen.
 */
const nothing = () => undefined
/**
 * The list in the store can be read only after ensureScenes has finished, hence the wait. The name
 * must match exactly; the non-null mark only quiets the type check, so a renamed scene would come
 * out as undefined here. If two scenes share a name, the first one is taken.
 */
const findScene = async (name: string) => {
  await ensureScenes()
  return SceneStore.sceneList.find((scene) => scene.name === name)!
}

/**
 * Both the scene and the card's data come from the same key, so that they belong together. The
 * scene is built from the devices of the home, which is why the whole home is awaited first.
 * IdeaKey limits the key to known ideas, and the find relies on _getRecommendData listing that
 * one.
 */
const openIdea = async (phone: Parameters<Shots[string]>[0], key: IdeaKey) =>
  phone.open('SceneRecommendDetailScreen', {
    scene: await buildIdea(key, (await awaitWholeHome())!),
    recommendItem: _getRecommendData().find((idea) => idea.key === key)!,
    UmengKey: key,
  })
/**
 * Turns the records of the scene log into the form that the log screens take: a scene with the
 * time at which it was triggered. A new pager is made for each call and asked for data once, so
 * the result is what a first load gives.
 */
const readRuns = async () => {
  const pager = new SceneLogPager()
  await pager.getData()
  return pager.listData.map(({ taskList, triggerStamp, sceneName }) => {
    // The fields are assigned to a real SceneEntity, not put in a plain object, so that the
    // screens can call its methods. Only the name and the tasks come from the log; the id, the
    // condition and the rest stay as a new entity has them.
    const scene = Object.assign(new SceneEntity(), { name: sceneName, taskList })
    return { scene, createTime: triggerStamp }
  })
}

/**
 * Most of these entries pass ready params instead of clicking through the app, so a screen shows
 * up without the pages that normally come before it. When a screen gets a new required param, its
 * entries here need it too.
 */
const shots: Shots = {
  'SceneHomeScreen ideas': async ({ open, press }) => {
    // The page has to be open before the press, which looks for the text of this key on it. Keys
    // are used instead of words, so the entry doesn't depend on the language.
    open('SceneHomeScreen')
    await press('SCENE_IDEAS')
  },
  'SceneHomeScreen automations': async ({ open, press }) => {
    // Works like the entry before it, with the key of the other tab.
    open('SceneHomeScreen')
    await press('AUTOMATE')
  },
  'SceneHomeScreen single': async ({ open }) => {
    // The layout is chosen before the page opens, so that it is drawn as one list from the start.
    // The setting lives outside the page and isn't a route param.
    sceneLayout.choose('single')
    open('SceneHomeScreen')
  },
  'SceneRecommendDetailScreen home': (phone) => openIdea(phone, 'GO_HOME'),
  'SceneRecommendDetailScreen fan': (phone) => openIdea(phone, 'NIGHT_FAN'),
  // The log is read before the page opens, because the page takes the finished list as a param.
  // centerText is given as a plain text here, not as a key.
  SceneLogTimeLineScreen: async (phone) =>
    phone.open('SceneLogTimeLineScreen', { sceneLogList: await readRuns(), centerText: 'Good night' }),
  // Index 3 is the fourth run in the log, so the data must hold at least four. Changing the order
  // or number of the logged runs changes what this shot shows.
  SceneLogDetailScreen: async (phone) => phone.open('SceneLogDetailScreen', { scene: (await readRuns())[3]!.scene }),
  SceneSiriListScreen: async (phone) => {
    // Called for its wait only: it lets ensureScenes fill the store. Without it, the next line
    // could read sceneList before the scenes have arrived and open an empty page. The scene that
    // it finds isn't used.
    await findScene('Tea time')
    phone.open('SceneSiriListScreen', { normalSceneList: SceneStore.getNormalSceneList(SceneStore.sceneList) })
  },
  'SceneDeviceInfoPickerScreen fan': async (phone) =>
    phone.open('SceneDeviceInfoPickerScreen', {
      scene: await findScene('Tea time'),
      device: phone.thing('Desk fan'),
      isCondition: false,
      onSubmitDeviceInfo: nothing,
    }),
  'SceneDeviceInfoPickerScreen fan reports': async (phone) =>
    phone.open('SceneDeviceInfoPickerScreen', {
      scene: await findScene('Tea time'),
      device: phone.thing('Desk fan'),
      isCondition: true,
      onSubmitDeviceInfo: nothing,
    }),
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
  // Shows the same screen as the two fan entries, for another kind of device. isCondition false
  // asks for what the device can do, while true, as in the fan's reports, asks for what it can
  // notice.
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
    phone.open('SceneEditNoticeScreen', {
      defaultValue: 'Tea is ready',
      isUpdate: true,
      editNoticeCallBack: async () => true,
    }),
  // The page starts to write as soon as it opens, so it needs a ready tagId; with the fixed one,
  // no id is requested from the cloud. As the callback does nothing, a written tag wouldn't lead
  // on to another page.
  SceneNfcWriteInformationScreen: async (phone) =>
    phone.open('SceneNfcWriteInformationScreen', {
      isCondition: true,
      scene: await findScene('Tea time'),
      tagId: 'tea',
      onSubmitDeviceInfo: nothing,
    }),
  // Opens with an earlier choice of the type range, but without its times. The entry after this
  // one passes no effectiveDateTime.
  NewSceneEffectiveDateTimeScreen: (phone) =>
    phone.open('NewSceneEffectiveDateTimeScreen', {
      effectiveDateTime: { type: 'range' },
      onSubmitEffectiveTime: nothing,
    }),
  SceneEffectiveDateTimeScreen: (phone) =>
    phone.open('SceneEffectiveDateTimeScreen', { onSubmitEffectiveTime: nothing, onPressDelete: nothing }),
  // No earlier time is passed, so this is the page as someone sees it who adds a new condition.
  // The same goes for the sun page in the next entry.
  TimePickerSceneConditionScreen: (phone) => phone.open('TimePickerSceneConditionScreen', { onSubmitTime: nothing }),
  SceneSunInfoScreen: (phone) => phone.open('SceneSunInfoScreen', { onSubmitSunInfo: nothing }),
  LocalPickerScreen: (phone) =>
    phone.open('LocalPickerScreen', { title: I18n.t('default_current_city'), onPressSubmit: nothing }),
}

export default shots
