import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lightPicture, type ScenePicture } from '../../../things/scenes/sceneIcons'
import {
  BulbPicture,
  CurtainPicture,
  FanPicture,
  PlugPicture,
  TemperaturePicture,
} from '../../../things/templates/pictures'
import type { Picture } from '../../../things/templates/template'
import { getTypePicture } from '../../../things/templates/typePicture'
import { showRecommendDialog } from './showRecommendDialog'

export const RECOMMEND_KEY = {
  GO_HOME: 'GO_HOME',
  LEVEL_HOME: 'LEAVE_HOME',
  NIGHT_LIGHT: 'NIGHT_LIGHT',
  NIGHT_FAN: 'NIGHT_FAN',
  WINDOW: 'WINDOW',
} as const
export type IdeaKey = (typeof RECOMMEND_KEY)[keyof typeof RECOMMEND_KEY]

/** The row shown in place of a device that the idea needs and the home lacks. A press helps to buy one. */
export interface DefaultRow {
  title: string
  desc: string
  icon: ScenePicture
  onPress(): void
}
/** An idea for a scene, which is built from the devices of the home. */
export interface Idea {
  key: IdeaKey
  /** The idea's name in the statistics. */
  UmengKey: string
  name: string
  desc: string
  /** How many people use the idea, such as "61K+". */
  visitorStr: string
  /** Shown if the home has no device that could start the scene, or act in it. */
  defaultCondition?: DefaultRow
  defaultTask: DefaultRow
}

/** The row shown in place of a device that the home lacks. */
function describeMissing(title: TextKey, desc: TextKey, uiid: number, picture: Picture): DefaultRow {
  const name = I18n.t(title)
  return {
    title: name,
    desc: I18n.t(desc),
    icon: lightPicture(getTypePicture(uiid, picture)),
    onPress: () => showRecommendDialog(name),
  }
}

export const _getRecommendData = (): Idea[] => [
  {
    key: RECOMMEND_KEY.GO_HOME,
    UmengKey: 'RECOMMEND_SCENE_GO_HOME',
    name: I18n.t('SCENE_RECOMMEND_GO_HOME_TITLE'),
    desc: I18n.t('SCENE_RECOMMEND_GO_HOME_DESC'),
    visitorStr: '201K+',
    defaultTask: describeMissing('RECOMMEND_SCENE_GO_HOME_NAME', 'ON', 1, PlugPicture),
  },
  {
    key: RECOMMEND_KEY.LEVEL_HOME,
    UmengKey: 'RECOMMEND_SCENE_LEAVE_HOME',
    name: I18n.t('SCENE_RECOMMEND_LEVEL_HOME_TITLE'),
    desc: I18n.t('SCENE_RECOMMEND_LEVEL_HOME_DESC'),
    visitorStr: '197K+',
    defaultTask: describeMissing('RECOMMEND_SCENE_GO_HOME_NAME', 'OFF', 1, PlugPicture),
  },
  {
    key: RECOMMEND_KEY.NIGHT_LIGHT,
    UmengKey: 'RECOMMEND_SCENE_OPEN_LIGHT',
    name: I18n.t('SCENE_RECOMMEND_OPEN_LIGHT_TITLE'),
    desc: I18n.t('SCENE_RECOMMEND_OPEN_LIGHT_DESC'),
    visitorStr: '61K+',
    defaultTask: describeMissing('SCENE_RECOMMEND_NIGHT_LIGHT_DEFAULT_LIGHT_NAME', 'ON', 22, BulbPicture),
  },
  {
    key: RECOMMEND_KEY.NIGHT_FAN,
    UmengKey: 'RECOMMEND_SCENE_OPEN_FAN',
    name: I18n.t('SCENE_RECOMMEND_FAN_TITLE'),
    desc: I18n.t('SCENE_RECOMMEND_FAN_DESC'),
    visitorStr: '58K+',
    defaultCondition: describeMissing(
      'SCENE_RECOMMEND_SENSOR_DEFAULT_NAME',
      'SCENE_RECOMMEND_TEMPERATURE',
      15,
      TemperaturePicture,
    ),
    defaultTask: describeMissing('SMART_FAN', 'ON', 17, FanPicture),
  },
  {
    key: RECOMMEND_KEY.WINDOW,
    UmengKey: 'RECOMMEND_SCENE_OPEN_CURTAIN',
    name: I18n.t('SCENE_RECOMMEND_WINDOW_TITLE'),
    desc: I18n.t('SCENE_RECOMMEND_WINDOW_DESC'),
    visitorStr: '9K+',
    defaultTask: describeMissing('SCENE_RECOMMEND_WINDOW_DEFAULT_WINDOW_NAME', 'ON', 11, CurtainPicture),
  },
]
