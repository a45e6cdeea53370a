/*
 * Lets the user pick one of the homes that `getReceivingHomes` offers, then hands the old home and
 * the picked id to `deleteHomeInto`. The button stays idle until there is a valid pick.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { House } from '../../../ui/icons'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { homeScreen } from '../shared/homeScreen'
import { deleteHomeInto, getReceivingHomes } from './homeActions'

/** Asks which home takes the devices of the home that is to be deleted, then deletes that. */
export default homeScreen<'HomeChooseScreen'>(function HomeChooseScreen({ navigation, home }) {
  useHeader(navigation, I18n.t('CHOOSE_NEW_HOME'))
  const [choice, setChoice] = useState<string>()
  const receivers = getReceivingHomes(home.id)
  // The pick is looked up again at each render. If the picked home is no longer among the
  // receivers, `chosen` is undefined: no row is marked and the button is idle, so a stale id is
  // not passed on.
  const chosen = receivers.find(({ id }) => id === choice)?.id
  return (
    <Page
      bottom={
        <DangerButton
          name={I18n.t('HOME_MOVE_AND_DELETE')}
          isIdle={!chosen}
          onPress={() => void deleteHomeInto(navigation, home, chosen)}
        />
      }
    >
      <Group note={[I18n.t('HOME_MOVE_NOTE', { name: home.name }), I18n.t('HOME_DELETE_TIP')].join('\n')}>
        {receivers.map(({ id, name }) => (
          <Row key={id} icon={House} name={name} picked={id === chosen} onPress={() => setChoice(id)} />
        ))}
      </Group>
    </Page>
  )
})
