/*
 * Lets the user decide whether a channel takes part in an action and, if so, whether it goes on or
 * off. Both choices stay in local state until Save passes them to the callback and goes back, so
 * leaving in another way drops them. Taking the channel out only hides the on/off choice; its
 * value is kept and shows again when the channel is put back.
 */
import { useLayoutEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'

declare module '../../../core/module' {
  interface Routes {
    ThermostatPickerSwitchScreen: {
      title: string
      /** "on", "off", or nothing for a channel that has no part in the action. */
      value?: string
      disable?: boolean
      /**
       * Receives a value even when disabled is true, so the receiver has to look at both.
       */
      onChangeSensorInfo(value: string, disabled: boolean): void
    }
  }
}

/** What an action does with one channel, if anything. */
export default function ThermostatPickerSwitchScreen({
  navigation,
  route,
}: ScreenProps<'ThermostatPickerSwitchScreen'>) {
  const styles = pageStyles.use()
  const { title, onChangeSensorInfo } = route.params
  // A channel without a value starts as "on", ready for when it is made part of the action.
  const [value, setValue] = useState(route.params.value || 'on')
  const [disabled, setDisabled] = useState(route.params.disable ?? false)
  // The save handler closes over value and disabled, so the header is set again when either
  // changes. Without them in the list, Save would pass on outdated choices.
  useLayoutEffect(() => {
    const save = () => {
      onChangeSensorInfo(value, disabled)
      navigation.goBack()
    }
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: title,
        rightComponentText: I18n.t('Save'),
        onRightComponentPress: save,
      }),
    )
  }, [navigation, title, value, disabled, onChangeSensorInfo])
  return (
    <ThemedContainer>
      <View style={styles.row}>
        <QXTouchableItem
          name={title}
          iconType="switch"
          iconStateOn={!disabled}
          onPress={(isPart) => setDisabled(!isPart)}
        />
      </View>
      {!disabled && <OnOffOperationComponent defaultValue={value} onSubmitSwitch={setValue} />}
    </ThemedContainer>
  )
}

const pageStyles = createStyles(() => ({
  row: { margin: HorizontalSize(30), marginBottom: 0, borderRadius: HorizontalSize(28), overflow: 'hidden' },
}))
