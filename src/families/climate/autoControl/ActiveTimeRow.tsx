import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { AutoMode } from './AutoMode'

/** What the page for times hands back: the user's choice, and its own `navigation`, which closes it. */
interface Chosen {
  effectiveDateTime: SceneEffectiveDateTime
  navigation: ScreenNavigation
}
interface Props {
  autoMode: AutoMode
  thing: Thing
  navigation: ScreenNavigation
  /** Whether a chosen time can be used; shows a message if not. */
  accepts?(window: SceneEffectiveDateTime): boolean
}

/** Shows and edits when a rule of automatic control applies. */
export const ActiveTimeRow = observer(function ActiveTimeRow({ autoMode, thing, navigation, accepts }: Props) {
  const _onSubmitEffectiveTime = ({ effectiveDateTime, navigation: picker }: Chosen) => {
    if (accepts && !accepts(effectiveDateTime)) return
    autoMode.set({ effectiveDateTime })
    picker.pop()
  }
  const openTimePicker = () =>
    navigation.push('SceneEffectiveDateTimeScreen', {
      effectiveDateTime: autoMode.effectiveDateTime,
      thing,
      onSubmitEffectiveTime: _onSubmitEffectiveTime,
    })
  return (
    <Group>
      <Row
        name={I18n.t('SCENE_TIME')}
        description={autoMode.effectiveDateTime.getDescStr(true)}
        onPress={openTimePicker}
      />
    </Group>
  )
})
