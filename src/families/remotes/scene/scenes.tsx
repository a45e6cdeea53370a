import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { SceneSwitchOperation } from '../../../things/kits/SceneSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'
import { Info } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'

/** Says that only some of these remotes report a button that is held. */
function PressNote() {
  const styles = noteStyles.use()
  return (
    <View style={styles.note}>
      <QXImage source={Info} style={styles.icon} />
      <QXText role="note" style={styles.text}>
        {I18n.t('ONLY_DOUBLE_GDKPQ9_SUPPORT_LONG_PRESS')}
      </QXText>
    </View>
  )
}

export const buttonScenes: SceneTemplate = {
  conditionOperations: { [SceneSwitchOperation.ACTION_KEY]: SceneSwitchOperation },
  meanWhile: false,
}
/** The scenes of a kind of remote of which only some report a held button. A note says so. */
export const notedScenes: SceneTemplate = {
  ...buttonScenes,
  otherOperationProps: {
    [SceneSwitchOperation.ACTION_KEY]: { justSingleClick: false, showOtherComponent: () => <PressNote /> },
  },
}

const noteStyles = createStyles((colors) => ({
  note: { flexDirection: 'row', gap: HorizontalSize(12), marginHorizontal: HorizontalSize(58) },
  icon: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.descColor },
  text: { flex: 1 },
}))
