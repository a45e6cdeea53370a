/*
 * Offers on, off, reverse and keep for one channel, and hands the choice to the caller through
 * onChangeSensorInfo. "Keep" is held as undefined inside the page and leaves it as an empty word
 * with the disabled flag set.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/**
 * Adds this page's parameters to the shared Routes type, so that ScreenProps knows them by the
 * route's name.
 */
declare module '../../../core/module' {
  interface Routes {
    ThermostatPickerSwitchScreen: {
      title: string
      /** "on", "off", "flip" or "keep". Empty if the action doesn't change the channel. */
      value?: string
      disable?: boolean
      onChangeSensorInfo(value: string, disabled: boolean): void
    }
  }
}

const choices = [
  { word: 'on', text: 'ON' },
  { word: 'off', text: 'OFF' },
  { word: 'flip', text: 'REVERSE' },
  { word: undefined, text: 'KEEP' },
] as const

/** Chooses what an action does with one channel. */
export default function ThermostatPickerSwitchScreen({
  navigation,
  route,
}: ScreenProps<'ThermostatPickerSwitchScreen'>) {
  const { title, value = '', disable, onChangeSensorInfo } = route.params
  // A disabled channel or "keep" starts on KEEP. An empty value that is not disabled starts on
  // "on", and other words are taken as they are.
  const before = disable || value === 'keep' ? undefined : value || 'on'
  const [chosen, setChosen] = useState<string | undefined>(before)
  const save = () => {
    // Choosing "flip" reports ('flip', false); choosing KEEP reports ('', true).
    onChangeSensorInfo(chosen ?? '', !chosen)
    navigation.goBack()
  }
  useHeader(navigation, title, I18n.t('Save'), save, chosen !== before)
  return (
    <Page>
      <Group>
        {choices.map(({ word, text }) => (
          <Row key={text} name={I18n.t(text)} picked={chosen === word} onPress={() => setChosen(word)} />
        ))}
      </Group>
    </Page>
  )
}
