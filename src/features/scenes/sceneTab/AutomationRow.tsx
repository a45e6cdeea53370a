import { observer } from 'mobx-react-lite'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { nameHomeOf } from '../../../things/model/HomeStore'
import { QXAutoSceneCard } from '../../../ui/cards/QXAutoSceneCard'
import { describeScene } from './describeScene'
import { canOpen, mayEdit, openScene, refuseChange } from './openScene'
import { switchScene } from './switchScene'

/** Whether the user may turn the automation on or off. To turn it on, its devices have to be known, too. */
async function mayTurn(scene: SceneEntity, refuse: (scene: SceneEntity) => boolean): Promise<boolean> {
  // `refuse` alone would also refuse the user's own automations that the app can only partly read
  if (!mayEdit(scene, refuse) && refuse(scene)) return false
  return scene.validity || scene.checkTriggersAndTasksDeviceInfo()
}

/** An automation, or a scene that an NFC tag starts, with its switch. */
export const AutomationRow = observer(function AutomationRow({ scene, navigation, refuse = refuseChange }: Props) {
  const styles = rowStyles.use()
  return (
    <QXAutoSceneCard
      text={scene.name}
      bottomText={describeScene(scene)}
      place={nameHomeOf(scene.familyid, scene.familyName)}
      rightTopText={scene.handlerType === 'local' ? I18n.t('LOCAL_SMART_SCENE') : ''}
      desWrapStyle={styles.signs}
      getSources={() => scene.condition?.getConditionIcons() ?? []}
      getDetails={() => scene.taskList.map((task) => ({ icon: task.getOperationIcon() }))}
      defaultSwitch={scene.validity}
      disableSwitchCallBack={async () => !(await mayTurn(scene, refuse))}
      onStateChanged={(state) => switchScene(state, scene)}
      onPress={canOpen(scene) ? () => void openScene(navigation, scene, SceneType.Auto, refuse) : undefined}
    />
  )
})
interface Props {
  scene: SceneEntity
  navigation: ScreenNavigation
  /** Returns true if the scene can't be changed here, after a toast that says why. */
  refuse?(scene: SceneEntity): boolean
}

const rowStyles = createStyles(() => ({
  /** The margin makes up for the empty edge of the pictures. Many triggers need a second line. */
  signs: { flexWrap: 'wrap', marginStart: -HorizontalSize(4) },
}))
