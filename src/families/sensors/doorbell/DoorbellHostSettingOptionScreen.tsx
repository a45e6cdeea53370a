/*
 * Pressing a row sets the local choice and, if the route brings `playBell`, also has the host
 * sound that bell. Saving hands the chosen index to the route's `callback`; the page itself stores
 * nothing.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { optionLists } from './DoorbellUtils'

/** Chooses the value of one of the host's settings. The host plays a bell when it is chosen. */
export default function DoorbellHostSettingOptionScreen(props: ScreenProps<'DoorbellHostSettingOptionScreen'>) {
  const { navigation, route } = props
  const { key, value, callback, playBell, thing, data, title } = route.params
  const [chosen, setChosen] = useState(value)
  const chooseOption = (index: number) => {
    setChosen(index)
    if (!playBell) return
    // The bell is the row's index, not its label: the row numbered 3 sends bell 2.
    const bell = { bell: index, volume: playBell.volumeForBell }
    void commandThing(thing, { [data.key]: { playBell: bell }, NO_SAVE_DB: true })
  }
  const save = () => {
    // `chosen` is still undefined here if the route gave no `value` and no row was pressed.
    callback(chosen)
    return true
  }
  return (
    <Page {...{ navigation, save }} title={title ?? I18n.t('HOST_SETTING')}>
      <Group>
        {optionLists[key]().map((text, index) => (
          <Row key={text} name={text} picked={index === chosen} onPress={() => chooseOption(index)} />
        ))}
      </Group>
    </Page>
  )
}
