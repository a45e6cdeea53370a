import { getQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import type { Thing } from '../../../things/model/Thing'
import { DynamicDownloadManager } from '../../../things/plugins/DynamicDownloadManager'
import { getColors } from '../../../things/plugins/openPlugin'
import { DynamicDeviceHolder, DynamicNavigateManager } from '../../../things/plugins/pluginBridge'
import type { Outcome, PluginRequests } from '../../../things/plugins/pluginRequests'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import { sceneWorld } from '../../../things/scenes/sceneWorld'

/** What the page of a plug-in has chosen for a scene, and for which part of it. */
export interface CustomChoice {
  operations: SceneOperation[]
  isCondition: boolean
  taskId?: string | null
  triggerId?: string | null
  /** The route key of the first page that closes after the choice. */
  goBackKey?: string
}
/** A scene editor, as far as plug-ins use it. */
interface Editor {
  onReceiveCustomSceneOperations(choice: CustomChoice, device: Thing): { error: number; message?: string }
}

/** Replies to a plug-in whose choices can't be taken into the scene. */
export const SceneResultErrorMap = {
  operationsSaveError: { error: 8101, message: 'the choice could not be taken into the scene' },
} as const
const { operationsSaveError } = SceneResultErrorMap

/** Hands the choices of a plug-in's page to the scene editor that has opened it. */
class PluginSceneBridge {
  private device?: Thing
  /** Several can be open, as a copy is edited above its original: the last one is in front. */
  private readonly editors: Editor[] = []

  /** Called when the plug-in's page for this device is opened. */
  saveDevice(device: Thing): void {
    this.device = device
  }
  /** Registers an open editor. Returns a function that removes it. */
  addEditor(editor: Editor): () => void {
    this.editors.push(editor)
    return () => void this.editors.splice(this.editors.indexOf(editor), 1)
  }
  /** Hands a plug-in's choices to the editor in front. */
  receive(choice: CustomChoice): { error: number; message?: string } {
    const editor = this.editors.at(-1)
    const { device } = this
    // a notice may have opened the page of another plug-in above the editor
    const isInFront = device?.deviceid === DynamicDeviceHolder.getInstance().deviceId
    if (!editor || !device || !isInFront) return operationsSaveError
    // the home may have been reloaded since, which makes new records
    return editor.onReceiveCustomSceneOperations(choice, sceneWorld.findThing(device.deviceid) ?? device)
  }
}
export const pluginSceneBridge = new PluginSceneBridge()

export const scenePluginRequests: PluginRequests = {
  QXSDK_CUSTOM_SCENE_SAVE_OPERATIONS(params): Outcome {
    const { error, message } = pluginSceneBridge.receive(params as CustomChoice)
    if (error) return { error, msg: message ?? '' }
    return { afterwards: () => DynamicNavigateManager.getInstance().goBack() }
  },
}

/** Whether the device's plug-in has a page of its own for scenes. */
export const hasOwnScenePage = ({ isDynamicDevice, sceneTemplate }: Thing): boolean =>
  Boolean(isDynamicDevice && sceneTemplate?.customScene)

/** The part of the scene that the plug-in's page is opened for. */
interface Launch extends Omit<CustomChoice, 'operations'> {
  operations?: readonly SceneOperation[]
}
/** Opens the plug-in's page for scenes. Its choices come back to the editor. */
export async function openScenePlugin(device: Thing, { operations, ...where }: Launch): Promise<void> {
  try {
    const { deviceid, uiid, name, rawTags, params, dynamicDeviceJSON } = device
    pluginSceneBridge.saveDevice(device)
    const launch = {
      entry: 'Scene',
      deviceid,
      uiid,
      name,
      deivceParams: params, // plug-ins know it by this name
      thing: { tags: rawTags, name },
      theme: getQXColorScheme(),
      colors: getColors(),
      languageTag: LanguageManager.getLanguage(),
      dynamicConfig: dynamicDeviceJSON,
      ...(operations && { operations: operations.map((one) => one.toCutsomSceneJson?.() ?? {}) }),
      ...where,
    }
    await DynamicDownloadManager.getInstance().navigateToDynamicDetailScreen(uiid, launch, true)
  } catch (error) {
    LogUtil.error('openScenePlugin ', device.uiid, ' ', (error as Error)?.message)
  }
}
