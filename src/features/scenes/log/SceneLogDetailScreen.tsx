import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { ActionResult } from './ActionResults'
import { hasWorked } from './results'

/** Shows one run of a scene: each action, and how it ended. For some runs the cloud knows only the devices' actions. */
export default observer(function SceneLogDetailScreen({ navigation, route }: ScreenProps<'SceneLogDetailScreen'>) {
  const { scene, isPartial } = route.params
  const { taskList } = scene
  const success = isPartial ? 'SCENE_LOG_PARTIAL' : 'SCENE_DO_SUCCESS'
  useHeader(navigation, scene.name)
  return (
    <Page>
      {taskList.length ? (
        <Group title={I18n.t(taskList.every(hasWorked) ? success : 'SCENE_DOFAIL_CODE__1')}>
          {taskList.map((task) => (
            <ActionResult key={task.id} task={task} />
          ))}
        </Group>
      ) : (
        <EmptyState drawing="empty" title={I18n.t('SCENE_LOG_NO_DETAILS')} />
      )}
    </Page>
  )
})
