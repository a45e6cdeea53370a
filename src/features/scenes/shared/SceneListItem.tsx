import { observer } from 'mobx-react-lite'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { nameHomeOf } from '../../../things/model/HomeStore'
import { Row } from '../../../ui/page/Row'

interface Props {
  scene: SceneEntity
  /** Whether this scene is the chosen one. Without it, a press opens something instead of choosing. */
  picked?: boolean
  onPress(): void
}

/** One scene in a list of scenes to choose from. */
export const SceneListItem = observer(function SceneListItem({ scene, ...choice }: Props) {
  const isTap = scene.condition?.type === 'click'
  return (
    <Row
      name={scene.name}
      description={nameHomeOf(scene.familyid, scene.familyName)}
      icon={isTap ? scene.getNormalIcon() : scene.condition?.getConditionIcons()[0]}
      {...choice}
    />
  )
})
