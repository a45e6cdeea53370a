/*
 * Turns the records of a scene's runs into rows that tell by text and colour whether the run
 * failed. The parsed run travels along in `extraData`.
 */
import { getQXColorScheme, getThemeColor } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import { SceneHistory } from '../scenes/SceneHistory'
import type { Params } from '../templates/template'
import { PagingUtil } from './PagingUtil'

/** The history of a scene's runs. No page uses it. */
export class SceneHistoryPagingUtil extends PagingUtil<Params> {
  override PAGE_SIZE = 20
  override createResultItem(record: Params): TimeLineRecord {
    const sceneHistory = SceneHistory.createFromServer(record)
    const { hasFailed, triggerStamp } = sceneHistory
    const colors = getThemeColor(getQXColorScheme())
    return {
      UTC: Number(triggerStamp),
      rightIcon: null,
      rightText: '',
      bottomText: I18n.t(hasFailed ? 'SCENE_LOG_LIST_TASK_RESULT_FAIL' : 'scene_operate_success'),
      bottomTextColor: hasFailed ? colors.errorTextColor : colors.textColor,
      extraData: { sceneHistory },
    }
  }
  /**
   * Runs are timed by `ts`, not `opsTime`. If it is missing, zero or unreadable, `current` stays,
   * and a later time can't move the starting point forward.
   */
  override getFromTimeStamp({ ts }: Params, current: number): number {
    return Math.min(Number(ts) || current, current)
  }
}
