/*
 * Shows the colour modes as rows and saves the picked one only when the page's draft is saved. The
 * stored mode arrives after the first render; until then no row is picked, unless the user presses
 * one.
 */
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { keepOnPhone } from '../../../../ui/toasts/keepOnPhone'
import { colourModes, readColourMode, saveColourMode } from './colourModes'

/** Chooses the colours of the app: light, dark, or as the phone has them. */
export default function UserCenterDarkModeScreen({ navigation }: ScreenProps<'UserCenterDarkModeScreen'>) {
  const [before, setBefore] = useState<number>()
  // The default applies while nothing has been pressed, so the stored mode counts as chosen. If 1
  // is stored, `chosen` is 1 and the draft unchanged; pressing 2 changes it, and pressing 1 again
  // undoes that.
  const [chosen = before, setChosen] = useState<number>()
  useEffect(() => void readColourMode().then(({ mode }) => setBefore(mode)), [])
  // `chosen` can only be undefined while `before` is too, and then the draft is unchanged. A
  // changed draft therefore has a mode to save.
  const draft = { isChanged: chosen !== before, save: () => keepOnPhone(() => saveColourMode(chosen!)) }
  return (
    <Page navigation={navigation} title={I18n.t('DARK_MODE_TITLE')} draft={draft}>
      <Group>
        {colourModes.map(({ mode, icon, name, desc }) => (
          <Row
            key={mode}
            icon={icon}
            name={I18n.t(name)}
            description={desc && I18n.t(desc)}
            picked={mode === chosen}
            onPress={() => setChosen(mode)}
          />
        ))}
      </Group>
    </Page>
  )
}
