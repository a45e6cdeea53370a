import type { ScreenNavigation } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import type { SceneActionTask } from '../../things/scenes/sceneActions'
import type { SceneConditionTrigger } from '../../things/scenes/SceneConditionTrigger'
import type { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../things/scenes/sceneDevices'
import type { DEFAULT_SCENE_EFFECT_DATE_TIME, SceneEffectiveDateTime } from '../../things/scenes/SceneEffectiveDateTime'
import type { SceneEntity } from '../../things/scenes/SceneEntity'
import type { SceneSunInfo } from '../../things/scenes/SceneSunInfo'
import type { SceneTask } from '../../things/scenes/SceneTask'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { HomeDevices } from '../../things/scenes/HomeDevices'
import type { Idea } from './ideas/ideas'
import type { SceneRuns } from './log/openRuns'
import type { Place } from '../../things/places/ownPlace'

/** What a page for the active time hands back. */
interface EffectiveTimeResult {
  effectiveDateTime: SceneEffectiveDateTime
  navigation: ScreenNavigation
  tid?: string
}
/** Params of the pages for the active time. */
interface EffectiveTime {
  effectiveDateTime?: SceneEffectiveDateTime | Partial<typeof DEFAULT_SCENE_EFFECT_DATE_TIME>
  onSubmitEffectiveTime(result: EffectiveTimeResult): void
  /** If given, the page offers to delete the active time. */
  onPressDelete?(result: EffectiveTimeResult): void
  /** The caller's id of the active time, handed back with the result. */
  tid?: string
  /** For devices that ignore an active time whose end equals its start: "all day" is saved with a later end. */
  autoClt?: boolean
  thing?: Thing
  /** The title of the page. */
  centerText?: string
}

/** The result of a device picker. The editor closes the page with this key and all above it. */
export interface ChosenDevice {
  sceneConditionDeviceInfo?: SceneDeviceTriggerInfo
  sceneDeviceTask?: SceneDeviceTask
  navigation: ScreenNavigation
  goBackKey?: string
}
/** Params of the pages for choosing a device and what it does. */
interface DeviceParams {
  /** The edited scene, which the page doesn't change. */
  scene: SceneEntity
  isCondition: boolean
  /** The scene starts by a tap. */
  isNormal?: boolean
  onSubmitDeviceInfo(chosen: ChosenDevice): void
}

/** A run of a scene: the scene as it was then, with how each action ended. */
export interface SceneLog {
  scene: SceneEntity
  /** In ms or as an ISO 8601 text. */
  createTime: number | string
  /** The log has only the actions of devices: others, such as running another scene, may have failed. */
  isPartial?: boolean
}

declare module '../../core/module' {
  interface Routes {
    SceneHomeScreen: undefined
    /** The log of all scenes: which have run lately, what started them, and how it went. */
    SceneLogHistoryList: undefined
    /** The log of one scene: when it has run. */
    SceneLogTimeLineScreen: {
      sceneLogList: readonly SceneLog[]
      centerText: string
      /** Loads older runs when the user scrolls. */
      runs?: SceneRuns
    }
    SceneLogDetailScreen: Pick<SceneLog, 'scene' | 'isPartial'>
    /** `UmengKey`: the proposal's name in the statistics. */
    SceneRecommendDetailScreen: { scene: SceneEntity; recommendItem: Idea; UmengKey: string }
    SceneSiriListScreen: { normalSceneList: readonly SceneEntity[] }
    /** Without a scene the page creates a new one. */
    SceneAddOrUpdateScreen:
      | {
          scene?: SceneEntity
          /** The list from which it was opened. */
          sceneType?: string
          /** False: devices that only the phone reaches aren't offered. */
          supportLocalDevice?: boolean
          /** Where to go after an update, in place of the first screen. */
          navigateScreen?: string
          onSubmit?(): void
          /** The scene is a copy of an automation. */
          isCopyAutoScene?: boolean
          /** The scene is a copy for a tag that is written already. */
          fromSuccessScreen?: boolean
        }
      | undefined
    /** The last step of a new scene: asks for its name and picture. */
    SceneSubmitScreen: {
      scene: SceneEntity
      /** Called when the scene was added, even if the user didn't wait for it. */
      onSaved?(added: SceneEntity): void
    }
    /** After a new scene was saved: offers to try it, and to put it on the home tab or on an NFC tag. */
    SceneSuccessScreen: { scene: SceneEntity; sceneType?: string }
    SceneDeviceListScreen: DeviceParams & {
      supportLocalDevice?: boolean
      allHomeDeviceData: HomeDevices
    }
    /** Chooses what a device does in a scene, or what it has to report to start it. */
    SceneDeviceInfoPickerScreen: DeviceParams & {
      device: Thing
      trigger?: SceneConditionTrigger
      task?: SceneTask
      goBackKey?: string
      /** The device's own page has a button to save. */
      hiddenRightComponent?: boolean
    }
    SceneActionSceneSelectScreen: {
      /** True: chooses a tap scene to run. False: an automation to turn on or off. */
      isOperate: boolean
      defaultAction?: SceneActionTask
      /** The edited scene. */
      sceneId?: string | null
      onSubmitActionInfo(actionInfo: SceneActionTask, navigation: ScreenNavigation): void
    }
    SceneEditNoticeScreen: {
      defaultValue?: string
      /** Whether the text is a stored one, not a proposal. */
      isUpdate?: boolean
      /** Returns true if the text was accepted. */
      editNoticeCallBack(text: string): Promise<boolean>
    }
    SceneValuePickerScreen: {
      title: string
      list: readonly (string | number)[]
      /** The first element is the row to begin with. */
      value: readonly number[]
      uiid: number
      type: string
      onPressSave(entry: unknown): void
    }
    SceneNfcWriteInformationScreen: {
      isCondition: true
      scene: SceneEntity
      /** The id to write on the tag. */
      tagId: string
      onSubmitDeviceInfo(written: { objectId: string; navigation: ScreenNavigation }): void
    }
    /** Sets on which days and hours an automation may act. */
    NewSceneEffectiveDateTimeScreen: EffectiveTime
    /** Sets in which hours a device's actions may run, for devices that store these hours themselves. */
    SceneEffectiveDateTimeScreen: EffectiveTime
    TimePickerSceneConditionScreen: {
      title?: string
      defaultTimeObj?: DateTimeInfo
      onSubmitTime(timeInfo: DateTimeInfo, navigation: ScreenNavigation): void
    }
    SceneSunInfoScreen: {
      defauleSunInfo?: SceneSunInfo | null
      centerText?: string
      /** "Save" waits for the promise that it may return. */
      onSubmitSunInfo(sunInfo: SceneSunInfo, navigation: ScreenNavigation): unknown
    }
    /** Chooses the city whose sunrise and sunset are used. */
    LocalPickerScreen: { title: string; onPressSubmit(place: Place, navigation: ScreenNavigation): void }
  }
}
