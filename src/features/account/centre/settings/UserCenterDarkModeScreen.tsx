import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { DEVICE_SETTING_IMAGE } from '../../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../../../ui/touch/QXTouchableItem'
import { Card, Page, useHeader } from '../layout'
import { colourModes, readColourMode, saveColourMode } from './colourModes'

const { CIRCLE_SELECT, CIRCLE_UNSELECT } = DEVICE_SETTING_IMAGE

/** Light, dark, or as the phone is. */
export default function UserCenterDarkModeScreen({ navigation }: ScreenProps<'UserCenterDarkModeScreen'>) {
  const [chosen, setChosen] = useState<number>()
  useEffect(() => void readColourMode().then(({ mode }) => setChosen(mode)), [])
  const save = async () => {
    if (chosen) await saveColourMode(chosen)
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('DARK_MODE_TITLE'), I18n.t('SAVE'), () => void save())
  return (
    <Page>
      <Card>
        {colourModes.map(({ mode, icon, name, desc }) => (
          <QXTouchableItem
            key={mode}
            leftImage={icon}
            name={I18n.t(name)}
            description={desc && I18n.t(desc)}
            rightImage={mode === chosen ? CIRCLE_SELECT : CIRCLE_UNSELECT}
            timeOutInterval={-1}
            onPress={() => setChosen(mode)}
          />
        ))}
      </Card>
    </Page>
  )
}
