/*
 * Draws the part of the editor that says what starts the scene. A tap or a tag is a single start
 * and gets one fixed row; otherwise there is a row for each trigger, and, if there are several, a
 * control in the heading for how they combine. The group keeps no state: rows are derived from the
 * observed condition, the steps supply the pages for adding and editing, and the editor carries
 * out removals and changes. The heading is exported so that the list of actions can look the same.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { ChevronDown } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { AddRow, openKinds } from './AddRow'
import { PartRow } from './PartRow'
import type { SceneEditor } from './SceneEditor'
import { describeTrigger } from '../shared/sentences'
import type { SceneSteps } from './steps'

/**
 * Each entry holds the condition's type, the full sentence for the sheet and the screen reader,
 * and the short word shown in the heading.
 */
const relations = [
  ['and', 'SCENE_CONDITION_DESC_AND', 'SCENE_ALL'],
  ['or', 'SCENE_CONDITION_DESC_OR', 'SCENE_ANY'],
] as const

/** Chooses whether all triggers have to be true, or any of them. */
const Relation = observer(function Relation({ editor }: { editor: SceneEditor }) {
  const styles = headStyles.use()
  const { condition } = editor.scene
  // Finds nothing for a tap, a tag or a scene without a condition, as their types aren't in the
  // table.
  const shown = relations.find(([type]) => type === condition?.type)
  // With fewer than two triggers "all" and "any" mean the same, so there is nothing to choose. The
  // condition can be read without a check here, because a match above proves that it exists.
  if (!shown || condition!.triggers.length < 2) return null
  const _onPressConditionRelation = async () => {
    const chosen = await chooseInSheet({
      title: I18n.t('SCENE_CONDITION_SELECT_TYPE_TITLE'),
      choices: relations.map(([id, text]) => ({ id, name: I18n.t(text) })),
      picked: shown[0],
    })
    // If the sheet gives no choice, the relation stays as it was.
    if (chosen) editor.change((scene) => (scene.condition!.type = chosen))
  }
  // The heading has room for the short word only, so the label gives a screen reader the whole
  // sentence. hitSlop enlarges the area that reacts to a touch, as the text is small.
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t(shown[1])}
      hitSlop={8}
      onPress={() => void _onPressConditionRelation()}
      style={styles.relation}
    >
      <QXText role="note" style={styles.relationText}>
        {I18n.t(shown[2])}
      </QXText>
      <ChevronDown size={HorizontalSize(30)} color={styles.relationText.color} />
    </QXTouchableOpacity>
  )
})

/** The heading above the triggers or the actions. */
export function PartsHead({ title, children }: { title: string; children?: React.ReactNode }) {
  const styles = headStyles.use()
  return (
    <View style={styles.head}>
      <QXText role="note" accessibilityRole="header" style={styles.title}>
        {title}
      </QXText>
      {children}
    </View>
  )
}

interface Props {
  editor: SceneEditor
  steps: SceneSteps
  navigation: ScreenNavigation
  /** The scene is for a tag that has been written already: its start can't be changed. */
  isFixed: boolean
}

/** The editor's section for what starts the scene: a press, a tag, or triggers such as a time or a sensor. */
export const WhenGroup = observer(function WhenGroup({ editor, steps, navigation, isFixed }: Props) {
  const { condition } = editor.scene
  // Set only for a tap or a tag. The three blocks of rows below depend on it, so a single start
  // and a list of triggers are never drawn together.
  const single = condition?.type === 'click' || condition?.type === 'nfc' ? condition.type : undefined
  // Serves the add row and also the row of a single start, where a press opens the same kinds so
  // that another start can be chosen.
  const add = () => openKinds(I18n.t('add_condition'), steps.getConditionOptions(), navigation)
  // True for a scene without a condition and also for an automation whose trigger list is empty.
  const isEmpty = !single && !condition?.triggers.length
  // The hint for an empty group goes first. If neither case applies the value is false, and the
  // group gets no note.
  const note = isEmpty ? 'SCENE_WHEN_EMPTY' : editor.isAlone && 'SCENE_STARTS_ALONE'
  // isFixed takes the press and the removal away from the single row. Trigger rows don't look at
  // it, and the add row is hidden for any single start anyway.
  return (
    <View>
      <PartsHead title={I18n.t('SCENE_WHEN')}>
        <Relation editor={editor} />
      </PartsHead>
      <Group note={note && I18n.t(note)}>
        {single && (
          <PartRow
            icon={condition!.getConditionIcons()[0]!}
            title={I18n.t(single === 'click' ? 'scene_click_execute' : 'HOLD_PHONE_CLOSE_NFC_TAG')}
            {...(!isFixed && { onPress: add, onRemove: () => editor.removeCondition() })}
          />
        )}
        {!single &&
          condition?.triggers.map((trigger) => (
            <PartRow
              key={trigger.id}
              icon={trigger.getConditionIcon() ?? SCENE_ICONS.UNKNOWN}
              {...describeTrigger(trigger)}
              onPress={steps.getPicker(trigger)}
              onRemove={() => editor.removeTrigger(trigger.id)}
            />
          ))}
        {!single && !editor.isAlone && <AddRow name={I18n.t('add_condition')} onPress={add} />}
      </Group>
    </View>
  )
})

const headStyles = createStyles((colors) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: HorizontalSize(20),
    marginBottom: VerticalSize(14),
    marginHorizontal: HorizontalSize(30),
  },
  title: { fontWeight: '500' },
  relation: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(6) },
  relationText: { color: colors.highLightTextColor },
}))
