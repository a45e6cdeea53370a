import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'
import { rememberedSetting } from './rememberedSetting'
import { canSendToDoor } from './useDoorRemote'

/** The switches on this page. `kind` is the receiver's number for a setting, `tag` where the app remembers it. */
const settings = [
  { kind: 1, tag: 'inchingMode', name: 'DOOR_INCHING', note: 'DOOR_INCHING_NOTE' },
  { kind: 2, tag: 'motorDirection', name: 'DOOR_TURNED', note: 'DOOR_TURNED_NOTE' },
] as const

/** Settings of a door's Bluetooth receiver. It never reports them, so the app remembers what was set last. */
export default observer(function AdvancedSettingScreen(props: ScreenProps<'AdvancedSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { deviceid } = thing
  useEffect(() => {
    for (const { tag } of settings) void rememberedSetting(thing, tag).refresh()
  }, [deviceid]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each opening
  return (
    <Page navigation={navigation} title={I18n.t('ADVANCED_SETTING')}>
      {settings.map(({ kind, tag, name, note }) => {
        const setting = rememberedSetting<boolean>(thing, tag)
        const toggleSetting = async (isOn: boolean) => {
          const door = stateOf(thing, ROLLING_DOOR_REMOTE_PROTOCOL)
          if (!door || !(await canSendToDoor(door))) return false
          const options = { ...quietOptions, vibrates: true }
          const isDone = await sendSetting(thing, door.advanced(kind, Number(isOn)), options)
          if (isDone) setting.set(isOn)
          return isDone
        }
        return (
          <Group key={tag} note={I18n.t(note)}>
            <Row name={I18n.t(name)} on={Boolean(setting.getKnown())} onToggle={toggleSetting} />
          </Group>
        )
      })}
    </Page>
  )
})
