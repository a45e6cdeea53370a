import type { SceneTemplate } from '../templates/template'
import { later } from '../templates/later'

/** What most types can do and report in scenes. It is loaded when the user first opens scenes. */

const kinds = () => import('./sceneKinds')

export const onOffScenes = later<SceneTemplate>(async () => (await kinds()).onOff('switch'))
export const channelScenes = later<SceneTemplate>(async () => (await kinds()).channels)
