/*
 * Shows a scene as one long list: its trigger on top, its tasks as rows that can be dragged, and
 * the settings below. The page creates one SceneEditor, which holds the working copy, and one
 * SceneSteps on top of it, which opens the pickers. Choices change the copy, and the observers
 * draw it again. "Save" checks the parts first, then sends a known scene straight away or leads a
 * new one to the page that submits it. After saving, markSaved makes the sent state the new base
 * for finding changes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DragSortList, type SortRow } from '../../../ui/lists/DragSortList'
import { DangerButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { QXText } from '../../../ui/text/QXText'
import { AddRow, openKinds } from './AddRow'
import { PartRow } from './PartRow'
import { pluginSceneBridge } from './pluginScenes'
import { _deleteScene, _updateScene, checkParts } from './saveScene'
import { SceneEditor } from './SceneEditor'
import { SceneName } from './SceneName'
import { HomeOfScene } from './HomeOfScene'
import { SceneSettings } from './SceneSettings'
import { describeTask } from '../shared/sentences'
import { SceneSteps } from './steps'
import { PartsHead, WhenGroup } from './WhenGroup'

type Props = ScreenProps<'SceneAddOrUpdateScreen'>
type Navigation = Props['navigation']

/** Before a copy, asks to save the changes, as only the copy would have them. True once they are saved. */
async function saveFirst(editor: SceneEditor): Promise<boolean> {
  // Cancelling gives false, and the copy isn't made either.
  const isWanted = await DialogUtil.askWarnDialog({
    title: I18n.t('SCENE_COPY_ASK'),
    desc: I18n.t('SCENE_COPY_DESC'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SAVE'),
  })
  const { scene, before } = editor
  // Each step runs only if the one before succeeded: a refusal or a failed check sends nothing.
  // Once markSaved has run, the editor compares with what was sent.
  return isWanted && checkParts(scene, before) && _updateScene(scene, before, (sent) => editor.markSaved(sent))
}

/** The text of the question before deleting, with the names of the scenes that use this one. */
function describeDeletion(scene: SceneEntity): string {
  const scenes = writeList(SceneStore.findUsersOf(scene).map(({ name }) => name))
  // Without users of this scene, the second sentence is empty and is filtered out, so no blank
  // line remains.
  return [I18n.t('SCENE_DELETE_DESC'), scenes && I18n.t('SCENE_DELETE_OTHERS', { scenes })].filter(Boolean).join('\n')
}

/** Buttons to copy and delete a saved scene. */
const Foot = observer(function Foot({ editor, navigation, sceneType }: FootProps) {
  const { scene } = editor
  // Scenes started by a tap or a tag get no copy button.
  const type = scene.condition?.type
  const [isCopying, copy] = useOnce(async () => {
    if (!navigation.isFocused()) return // the copy is in front already
    // This foot is shown only for scenes with an id, so _isUpdate means real differences here. If
    // they aren't saved, no copy is made.
    if (editor._isUpdate && !(await saveFirst(editor))) return
    // Without an id the copy is treated as a new scene, and its editor counts it as unsaved from
    // the start. "Evening" becomes "Evening 1". The values go onto another SceneEntity, as the
    // editor still holds this one.
    const other = Object.assign(new SceneEntity(scene), { id: null, normalIndex: 0, name: `${scene.name} 1` })
    // Pushes because this same screen is already in front: the copy needs a page and an editor of
    // its own.
    navigation.push('SceneAddOrUpdateScreen', { scene: other, sceneType, isCopyAutoScene: true })
  })
  const remove = async () => {
    // Takes the name as last saved, not one that was typed since and never sent.
    const title = I18n.t('SCENE_DELETE_ASK', { name: editor.before.name })
    if (!(await askToDelete({ title, desc: describeDeletion(scene) }))) return
    // The page closes only after a successful deletion; otherwise the scene stays open.
    if (await _deleteScene(scene, sceneType)) navigation.goBack()
  }
  return (
    <>
      {type !== 'click' && type !== 'nfc' && (
        <QuietButton name={I18n.t('COPY_SCENE')} busy={isCopying} onPress={() => void copy()} />
      )}
      <DangerButton name={I18n.t('delete')} onPress={() => void remove()} />
    </>
  )
})
interface FootProps {
  editor: SceneEditor
  navigation: Navigation
  sceneType?: string
}

/** What the page needs to offer "Save", and to warn before changes are lost. */
function getDraft({ navigation, route }: Props, editor: SceneEditor) {
  const { navigateScreen, onSubmit } = route.params ?? {}
  const { scene } = editor
  const save = async () => {
    const onSaved = (sent: SceneEntity) => editor.markSaved(sent)
    // A new scene has no earlier state to compare with, so the check gets undefined.
    if (!checkParts(scene, scene.id ? editor.before : undefined)) return
    // The scene isn't sent here: the next page gets it along with onSaved, through which the
    // editor learns the new id.
    if (!scene.id) return navigation.navigate('SceneSubmitScreen', { scene, onSaved })
    // If the update fails, the page stays open with the changes still in the editor.
    if (!(await _updateScene(scene, editor.before, onSaved))) return
    // Tells the opener before leaving. Then the named screen is shown, or the first one of the
    // stack if none was named.
    onSubmit?.()
    if (navigateScreen) navigation.navigate(navigateScreen)
    else navigation.popToTop()
  }
  // Read while the observed page is drawn, so the draft follows each change to the scene.
  const isChanged = editor._isUpdate
  return { isChanged, canSave: !scene.id, save } // for a new scene "Save" asks for what is missing
}

/** Builds a scene, or changes one: what starts it, what it does, and when it may act. */
export default observer(function SceneAddOrUpdateScreen(props: Props) {
  const { navigation, route } = props
  const {
    scene: opened,
    sceneType,
    supportLocalDevice,
    isCopyAutoScene,
    fromSuccessScreen = false,
  } = route.params ?? {}
  const styles = editorStyles.use()
  // Created once for the life of the page. A new editor on a later render would throw away what
  // the user has changed.
  const [editor] = useState(() => new SceneEditor(opened, sceneType))
  // Has to get the same editor, or the choices from the pickers would land in a scene that isn't
  // shown.
  const [steps] = useState(() => new SceneSteps(editor, navigation, supportLocalDevice))
  // The result of addEditor is returned to React, so a function from there runs as the clean-up
  // when the page goes.
  useEffect(() => pluginSceneBridge.addEditor(steps), [steps])
  const { scene } = editor
  // A copy has no id yet, but is titled as an edited scene all the same.
  const title = I18n.t(isCopyAutoScene || scene.id ? 'edit_scene' : 'add_scene')
  const { taskList } = scene

  // Each task but the first has a line above it, left out while the row is dragged. Only the first
  // rounds the top corners; the row for adding closes the card at the bottom.
  const renderTask = ({ item: task, index, ...row }: SortRow<SceneTask>) => (
    <View style={[styles.part, index === 0 && styles.first]}>
      {index > 0 && !row.lifted && <View style={styles.line} />}
      <PartRow
        {...row}
        icon={task.getOperationIcon()}
        {...describeTask(task)}
        onPress={steps.canOpenTask(task) ? () => steps.openTask(task) : undefined}
        onRemove={() => editor.removeTask(task.id)}
      />
    </View>
  )
  // Passed as the list's header, so it scrolls with the tasks while the page itself doesn't
  // scroll. A saved scene shows its name here, a new one its home.
  const above = (
    <View style={styles.above}>
      {scene.id && (
        <Group>
          <SceneName scene={scene} onChange={(values) => editor.change((one) => Object.assign(one, values))} />
        </Group>
      )}
      {!scene.id && <HomeOfScene editor={editor} />}
      <WhenGroup {...{ editor, steps, navigation }} isFixed={fromSuccessScreen} />
      <PartsHead title={I18n.t('SCENE_THEN')} />
    </View>
  )
  // No task gives the hint for an empty list, one task gives none as there is nothing to sort, and
  // two or more explain sorting.
  const hint = taskList.length ? taskList.length > 1 && 'SCENE_SORT_HINT' : 'SCENE_THEN_EMPTY'
  // Without tasks the row for adding is the whole card, so it rounds the top corners as well.
  const below = (
    <View style={styles.below}>
      <View style={[styles.part, styles.last, !taskList.length && styles.first]}>
        {taskList.length > 0 && <View style={styles.line} />}
        <AddRow
          name={I18n.t('SCENE_ADD_TYPE_SELECT_SCREEN_TITLE')}
          onPress={() => openKinds(I18n.t('SCENE_ADD_TYPE_SELECT_SCREEN_TITLE'), steps.getTaskOptions(), navigation)}
        />
      </View>
      {hint && (
        <QXText role="note" style={styles.hint}>
          {I18n.t(hint)}
        </QXText>
      )}
      <View style={styles.rest}>
        <SceneSettings editor={editor} navigation={navigation} />
        {scene.id && <Foot {...{ editor, navigation, sceneType }} />}
      </View>
    </View>
  )
  return (
    <Page scrolls={false} navigation={navigation} title={title} draft={getDraft(props, editor)}>
      <DragSortList
        data={taskList}
        keyExtractor={({ id }) => id}
        renderItem={renderTask}
        onSorted={(tasks) => editor.sortTasks(tasks)}
        header={above}
        footer={below}
      />
    </Page>
  )
})

/**
 * The tasks and the row for adding are separate list parts that look like one card, so they have
 * to share the same side margin and background. The line starts 30 in, where the rows' pictures
 * begin too.
 */
const editorStyles = createStyles((colors) => {
  const side = HorizontalSize(28)
  return {
    above: { gap: VerticalSize(36), padding: side, paddingBottom: 0 },
    below: { paddingBottom: VerticalSize(36) },
    part: { marginHorizontal: side, overflow: 'hidden', backgroundColor: colors.itemBackgroundColor },
    first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
    last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
    line: { height: 1, marginStart: HorizontalSize(30), backgroundColor: colors.separatorColor },
    hint: { marginTop: VerticalSize(14), marginHorizontal: side + HorizontalSize(30) },
    rest: { gap: VerticalSize(36), marginTop: VerticalSize(36), paddingHorizontal: side },
  }
})
