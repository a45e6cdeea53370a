/*
 * Asks for a relay's work mode before its detail page can open. A masked device gets the mask
 * instead of the editor. After a save, the detail page takes this page's place.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceMaskComponent, isMasked } from '../../../things/detail/DeviceMaskComponent'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page, useHeader } from '../../../ui/page/Page'
import { WorkModeEditor } from './WorkModeEditor'

type Props = ScreenProps<'M8UnSelectWorkModeScreen'>

/**
 * A component of its own, so that its header hook doesn't run conditionally in the screen below,
 * which chooses between this and the editor.
 */
const Unreachable = ({ thing, navigation }: { thing: Thing; navigation: Props['navigation'] }) => {
  useHeader(navigation, I18n.t('WORKING_MODE'))
  return (
    <Page scrolls={false}>
      <DeviceMaskComponent thing={thing} navigation={navigation} />
    </Page>
  )
}

/** Stands before the page of a relay that nobody has told yet what it drives. */
export default observer(function M8UnSelectWorkModeScreen({ navigation, route }: Props) {
  const thing = useCurrentThing(route.params.thing, navigation)
  if (isMasked(thing)) return <Unreachable thing={thing} navigation={navigation} />
  // Replaces this page, so going back from the detail page doesn't lead here again. If the user
  // has moved to another page before the save ends, nothing opens over it.
  const open = (saved: Thing) => {
    if (navigation.isFocused())
      navigation.replace(saved.template.detailTemplate.name, DeviceHelper.getDetailParams(saved))
  }
  return <WorkModeEditor isFirst thing={thing} navigation={navigation} onSaved={open} />
})
