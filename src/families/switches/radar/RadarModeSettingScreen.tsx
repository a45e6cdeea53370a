/*
 * Lists the radar modes in the order in which `MODE` declares them, each with a note and its
 * state, and opens the detail page of the one pressed. The translated title travels along in the
 * route, where it becomes that page's header.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { modes } from './modes'
import { MODE, radarOf } from './protocol'

/** The radar modes of a switch, which react to a person nearby. */
export default observer(function RadarModeSetting({ navigation, route }: ScreenProps<'RadarModeSettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('RADAR_TITLE'))
  const radar = radarOf(thing)
  return (
    <Page>
      {Object.values(MODE).map((mode) => {
        const { desc, Icon } = modes[mode]
        const title = I18n.t(modes[mode].title)
        // Stays undefined if the thing has no radar state or hasn't reported this mode. The row
        // then shows '--', so that an unknown state isn't taken for OFF, which needs a reported
        // value other than 1.
        const enabled = radar?.getModeObject(mode).enabled
        return (
          <Group key={mode} note={I18n.t(desc)}>
            <Row
              icon={Icon}
              name={title}
              value={enabled === undefined ? '--' : I18n.t(enabled === 1 ? 'ON' : 'OFF')}
              onPress={() => navigation.push('RadarModeDetailScreen', { thing, mode, title })}
            />
          </Group>
        )
      })}
    </Page>
  )
})
