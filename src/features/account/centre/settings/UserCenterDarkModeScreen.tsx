import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { keepOnPhone } from '../../shared/tell'
import { colourModes, readColourMode, saveColourMode } from './colourModes'

/** Light, dark, or as the phone is. */
export default function UserCenterDarkModeScreen({ navigation }: ScreenProps<'UserCenterDarkModeScreen'>) {
  const [chosen, setChosen] = useState<number>()
  useEffect(() => void readColourMode().then(({ mode }) => setChosen(mode)), [])
  const save = async () => {
    if (!chosen || (await keepOnPhone(() => saveColourMode(chosen)))) navigation.goBack()
  }
  useHeader(navigation, I18n.t('DARK_MODE_TITLE'), I18n.t('SAVE'), () => void save())
  return (
    <Page>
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
