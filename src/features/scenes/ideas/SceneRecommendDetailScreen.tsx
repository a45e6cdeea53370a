import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { VERIFY_CODE } from '../../../things/scenes/sceneContract'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { ShoppingBag } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { RowList } from '../../../ui/page/RowList'
import { QXText } from '../../../ui/text/QXText'
import { PartRow } from '../edit/PartRow'
import { checkParts } from '../edit/saveScene'
import { describeTask, describeTrigger } from '../shared/sentences'
import type { DefaultRow } from './ideas'
import { IdeaPicture } from './pictures'
import { Visitors } from './SceneRecommendListComponent'

/** A device that the home lacks. A press helps to find one in a shop. */
function MissingRow(row: DefaultRow) {
  const styles = detailStyles.use()
  return <PartRow {...row} end={<ShoppingBag size={HorizontalSize(38)} color={styles.shop.color} />} />
}

const isComplete = ({ condition, taskList }: SceneEntity): boolean =>
  condition?.verify().error === VERIFY_CODE.SUCCESS && taskList.length > 0

/** Shows what an idea would do in this home, and offers to use it. */
export default observer(function SceneRecommendDetailScreen(props: ScreenProps<'SceneRecommendDetailScreen'>) {
  const { navigation, route } = props
  const { recommendItem: idea } = route.params
  const styles = detailStyles.use()
  const [scene] = useState(() => Object.assign(new SceneEntity(route.params.scene), { name: idea.name }))
  const { condition, taskList } = scene
  const remove = (id: string) => scene.changeTaskList(taskList.filter((task) => task.id !== id))
  useHeader(navigation, idea.name)
  const accept = () => {
    const missing = (!condition?.triggers.length && idea.defaultCondition) || (!taskList.length && idea.defaultTask)
    if (missing) missing.onPress()
    else if (checkParts(scene)) navigation.navigate('SceneSubmitScreen', { scene })
  }
  const header = (
    <View style={styles.header}>
      <View style={styles.banner}>
        <IdeaPicture name={idea.key} height={HorizontalSize(220)} />
        <View style={styles.visitors}>
          <Visitors count={idea.visitorStr} />
        </View>
      </View>
      <QXText role="body">{idea.desc}</QXText>
      <Group title={I18n.t('SCENE_WHEN')}>
        {condition?.type === 'click' && (
          <PartRow icon={SCENE_ICONS.SCENE_CLICK_CONDITION} title={I18n.t('scene_click_execute')} />
        )}
        {condition?.triggers.map((trigger) => (
          <PartRow key={trigger.id} icon={trigger.getConditionIcon()} {...describeTrigger(trigger)} />
        ))}
        {idea.defaultCondition && !condition?.triggers.length && <MissingRow {...idea.defaultCondition} />}
      </Group>
      {!taskList.length && (
        <Group title={I18n.t('SCENE_THEN')}>
          <MissingRow {...idea.defaultTask} />
        </Group>
      )}
    </View>
  )
  const button = <MainButton name={I18n.t('SCENE_IDEA_USE')} isIdle={!isComplete(scene)} onPress={accept} />
  return (
    <Page bottom={button} scrolls={false}>
      <RowList
        data={taskList}
        getKey={({ id }) => id}
        getTitle={(task) => (task === taskList[0] ? I18n.t('SCENE_THEN') : undefined)}
        header={header}
        renderRow={(task) => (
          <PartRow
            icon={task.getOperationIcon()}
            {...describeTask(task)}
            onRemove={taskList.length > 1 ? () => remove(task.id) : undefined}
          />
        )}
      />
    </Page>
  )
})

const detailStyles = createStyles((colors) => ({
  header: { gap: VerticalSize(36), paddingBottom: VerticalSize(36) },
  banner: { borderRadius: radius.card, overflow: 'hidden' },
  visitors: {
    position: 'absolute',
    bottom: HorizontalSize(20),
    start: HorizontalSize(20),
    paddingVertical: HorizontalSize(8),
    paddingHorizontal: HorizontalSize(18),
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  shop: { color: colors.highLightTextColor },
}))
