import dayjs from 'dayjs'
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import type { SceneHistoryNew } from '../../../things/scenes/SceneHistoryNew'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ChevronDown, ChevronUp } from '../../../ui/icons'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { describeTask } from '../shared/sentences'
import { ActionResult, ResultMark } from './ActionResults'
import { getCause, getReason, hasRunWell } from './results'

const causeIcons = {
  manual: SCENE_ICONS.SCENE_CLICK_CONDITION,
  condition: SCENE_ICONS.AUTOMATION,
  scene: SCENE_ICONS.SCENE_TASK_ICON,
  nfc: SCENE_ICONS.NFC_TASK_ICON,
} as const

/** What went wrong first, on one line. */
function describeFailure({ taskList }: SceneHistoryNew): string {
  const failed = taskList.find(getReason)
  if (!failed) return ''
  const { deviceRecord } = failed
  const isLost = deviceRecord && !deviceRecord.device
  const name = isLost
    ? I18n.t('SCENE_LOG_LOST_DEVICE')
    : (deviceRecord?.getOperationTitle() ?? describeTask(failed).title)
  return `${name}: ${I18n.t(getReason(failed)!)}`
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
  const scene = SceneStore.getSceneWithID(sid)
  const isGood = hasRunWell(taskList)
  const cause = getCause(run)
  const time = dayjs(triggerStamp).format('HH:mm')
  const failure = describeFailure(run)
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const icon = scene?.condition?.type === 'click' ? scene.getNormalIcon() : undefined
  return (
    <View style={styles.card}>
      <QXTouchableOpacity
        accessibilityLabel={[sceneName, time, failure || I18n.t('SCENE_DO_SUCCESS')].join(', ')}
        aria-expanded={isOpen}
        timeOutInterval={-1}
        onPress={() => runInAction(() => (run.isOpen = !isOpen))}
        style={styles.head}
      >
        <QXImage source={icon ?? causeIcons[triggerType || 'manual'] ?? SCENE_ICONS.UNKNOWN} style={styles.icon} />
        <View style={styles.texts}>
          <QXText role="row" numberOfLines={1}>
            {sceneName}
          </QXText>
          <QXText role="note" digits numberOfLines={1}>
            {[time, cause && I18n.t(cause)].filter(Boolean).join(' · ')}
          </QXText>
          {!!failure && !isOpen && (
            <QXText role="note" numberOfLines={2} style={styles.failure}>
              {failure}
            </QXText>
          )}
        </View>
        <ResultMark isGood={isGood} />
        <Arrow size={HorizontalSize(34)} color={styles.arrow.color} />
      </QXTouchableOpacity>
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
  card: {
    marginHorizontal: HorizontalSize(28),
    marginBottom: VerticalSize(16),
    overflow: 'hidden',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  head: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(20),
    paddingHorizontal: HorizontalSize(30),
  },
  icon: { width: HorizontalSize(72), height: HorizontalSize(72) },
  texts: { flex: 1, gap: VerticalSize(2) },
  failure: { color: colors.errorTextColor },
  arrow: { color: colors.placeholderColor },
  line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
}))
