import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { DEVICE_SETTING_IMAGE } from '../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'

/** One scene in a list of scenes to choose from. */
export const SceneListItem = observer(function SceneListItem({ scene, onPress }: Props) {
  const styles = itemStyles.use()
  return (
    <QXTouchableItem
      name={scene.name}
      nameStyle={styles.name}
      description={scene.familyName}
      descriptionStyle={styles.desc}
      rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
      rightImageProps={{ needRTL: true }}
      rightImageStyle={styles.arrow}
      wrapViewStyle={styles.row}
      onPress={() => onPress(scene)}
    />
  )
})
interface Props {
  scene: SceneEntity
  onPress(scene: SceneEntity): void
}

const itemStyles = createStyles((colors) => ({
  row: {
    marginTop: VerticalSize(20),
    paddingHorizontal: HorizontalSize(30),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.borderColor,
    backgroundColor: colors.itemBackgroundColor,
  },
  name: { fontSize: Size(32), marginStart: 0 },
  desc: { fontSize: Size(24), color: colors.descColor },
  arrow: { width: HorizontalSize(36), height: HorizontalSize(36), marginVertical: VerticalSize(10) },
}))
