/*
 * Shows how a single action of a run ended: its icon, its title, a line of detail and a mark.
 * Everything depends on getReason: no reason means that the action worked, while a reason is the
 * key of a text that says what went wrong. The same mark also serves for a whole run, so it takes
 * a plain boolean and knows nothing of tasks.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import { Check, X } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { QXImage } from '../../../ui/touch/QXImage'
import { describeTask } from '../shared/sentences'
import { getReason } from './results'

/** The sign that says whether an action or a whole run has worked. */
export function ResultMark({ isGood }: { isGood: boolean }) {
  const styles = resultStyles.use()
  const Mark = isGood ? Check : X
  return <Mark size={HorizontalSize(38)} color={(isGood ? styles.good : styles.bad).color} />
}

/** One action of a run, and how it ended. */
export const ActionResult = observer(function ActionResult({ task }: { task: SceneTask }) {
  const styles = resultStyles.use()
  const { title, desc } = describeTask(task)
  const reason = getReason(task)
  // A reason takes the place of the description, also in its colour. The row is read out as one
  // element, and the result is put into words there, because the mark is only a picture; the
  // description is read only after a success.
  return (
    <View
      accessible
      accessibilityLabel={spoken(title, I18n.t(reason ?? 'scene_operate_success'), !reason && desc)}
      style={styles.row}
    >
      <QXImage source={task.getOperationIcon()} style={styles.icon} />
      <View style={styles.texts}>
        <QXText role="row" numberOfLines={2}>
          {title}
        </QXText>
        {!!(reason || desc) && (
          <QXText role="note" numberOfLines={2} style={reason && styles.bad}>
            {reason ? I18n.t(reason) : desc}
          </QXText>
        )}
      </View>
      <ResultMark isGood={!reason} />
    </View>
  )
})

/**
 * "good" and "bad" hold nothing but a colour, since ResultMark takes the colour out of them and
 * hands it to the icon as a prop.
 */
const resultStyles = createStyles((colors) => ({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    paddingVertical: VerticalSize(16),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  icon: { width: HorizontalSize(64), height: HorizontalSize(64), tintColor: colors.descColor },
  texts: { flex: 1, gap: VerticalSize(2) },
  good: { color: colors.highLightTextColor },
  bad: { color: colors.errorTextColor },
}))
