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
  goBackKey?: string
}
interface Editor {
  onReceiveCustomSceneOperations(choice: CustomChoice, device: Thing): { error: number; message?: string }
}

/** What a plug-in is told when nobody takes its choice. */
export const SceneResultErrorMap = {
  operationsSaveError: { error: 8101, message: 'the choice could not be taken into the scene' },
} as const
const { operationsSaveError } = SceneResultErrorMap

/** Between the open scene editor and the plug-in that it has sent the user to. */
class PluginSceneBridge {
  private device?: Thing
  /** A copy of a scene is edited above its original: the last one is in front. */
  private readonly editors: Editor[] = []

  saveDevice(device: Thing): void {
    this.device = device
  }
  /** Answers how to leave. */
  join(editor: Editor): () => void {
    this.editors.push(editor)
    return () => void this.editors.splice(this.editors.indexOf(editor), 1)
  }
  receive(choice: CustomChoice): { error: number; message?: string } {
    const editor = this.editors.at(-1)
    const { device } = this
    // a notice may have opened the page of another one above the editor
    const isInFront = device?.deviceid === DynamicDeviceHolder.getInstance().deviceId
    if (!editor || !device || !isInFront) return operationsSaveError
    // A reload of the home makes new things.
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

/** Whether the device's plug-in asks by itself what the device shall do in a scene. */
export const hasOwnScenePage = ({ isDynamicDevice, sceneTemplate }: Thing): boolean =>
  Boolean(isDynamicDevice && sceneTemplate?.customScene)

interface Launch extends Omit<CustomChoice, 'operations'> {
  operations?: readonly SceneOperation[]
}
/** Opens that page; what it chooses comes back to the editor. */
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
