/*
 * Shows one run of a scene as a row that unfolds into its actions. The row is made from the run
 * itself plus two lookups: the scene, found by its id in SceneStore, and the failures, found by
 * getReason in the run's tasks. Whether the card is open is kept on the run and not in the
 * component, so the state outlives a card that the list unmounts while scrolling.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { joinList, writeTime } from '../../../core/util/words'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import type { SceneHistoryNew } from '../../../things/scenes/SceneHistoryNew'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { SceneStore } from '../../../things/scenes/SceneStore'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import { isDated } from '../../../ui/lists/DayList'
import { Row } from '../../../ui/page/Row'
import { EventRow } from '../../../ui/rows/EventRow'
import { describeTask } from '../shared/sentences'
import { ActionResult, ResultMark } from './ActionResults'
import { getCause, getReason, hasRunWell } from './results'

/**
 * The keys are values of triggerType. A run without one counts as "manual"; a value that is not
 * listed here gets the UNKNOWN icon.
 */
const causeIcons = {
  manual: SCENE_ICONS.SCENE_CLICK_CONDITION,
  condition: SCENE_ICONS.AUTOMATION,
  scene: SCENE_ICONS.SCENE_TASK_ICON,
  nfc: SCENE_ICONS.NFC_TASK_ICON,
} as const

/** What has failed: the names of all devices; for a single one also the reason. */
function describeFailure({ taskList }: SceneHistoryNew): string {
  const failed = taskList.filter(getReason)
  // The device's own title comes first, so that several failed actions of one device share a name;
  // an action without a device record is named by its description.
  const getName = (task: SceneTask) => task.deviceRecord?.getOperationTitle() ?? describeTask(task).title
  // The set names a device once, however many of its actions failed.
  const names = [...new Set(failed.map(getName))]
  if (names.length > 1) return I18n.t('SCENE_LOG_FAILED', { names: joinList(names) })
  // With a single name, the first failure gives the reason: if a lamp failed with 503 and then
  // with 405, only the text for 503 is shown. Without failures the result is empty, and the card
  // shows the cause instead.
  return failed[0] ? `${names[0]}: ${I18n.t(getReason(failed[0])!)}` : ''
}

interface Props {
  run: SceneHistoryNew
  /** Opens all runs of the same scene. */
  onOpenScene(scene: SceneEntity): void
}

/** One run of a scene; a press shows what it did. */
export const RunCard = observer(function RunCard({ run, onOpenScene }: Props) {
  const styles = runStyles.use()
  const { sid, sceneName, triggerType, triggerStamp, taskList, isOpen } = run
  // The store may have no scene for this id. The card then does without the scene's icon and
  // without the row that opens its other runs.
  const scene = SceneStore.getSceneWithID(sid)
  const cause = getCause(run)
  const failure = describeFailure(run)
  // Only a scene that is started by a press shows its own icon; the others show what set them off.
  const icon = scene?.condition?.type === 'click' ? scene.getNormalIcon() : undefined
  return (
    <View>
      <EventRow
        icon={icon ?? causeIcons[triggerType || 'manual'] ?? SCENE_ICONS.UNKNOWN}
        title={sceneName}
        desc={failure || (cause && I18n.t(cause))}
        descStyle={!!failure && styles.failure}
        time={isDated(triggerStamp) ? writeTime(triggerStamp) : ''}
        end={<ResultMark isGood={hasRunWell(taskList)} />}
        isOpen={isOpen}
        onPress={() => runInAction(() => (run.isOpen = !isOpen))}
      />
      {isOpen && (
        <View>
          {taskList.map((task) => (
            <View key={task.id}>
              <View style={styles.line} />
              <ActionResult task={task} />
            </View>
          ))}
          {scene && (
            <>
              <View style={styles.line} />
              <Row name={I18n.t('SCENE_LOG_OF_SCENE')} onPress={() => onOpenScene(scene)} />
            </>
          )}
        </View>
      )}
    </View>
  )
})

const runStyles = createStyles((colors) => ({
  failure: { color: colors.errorTextColor },
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
}))
