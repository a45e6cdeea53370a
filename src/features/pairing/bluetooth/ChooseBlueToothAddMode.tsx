/*
 * Offers three ways to add a device and only navigates: to the Bluetooth search, to the code
 * scanner, or to the same search with a typed id. The id is checked here before it is passed on as
 * a route parameter, and the search then looks out for that device.
 */
import { useState } from 'react'
import { isDeviceId } from '../../../connectivity/pairing/BlueToothPairStepFactory'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QrCode, Search } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'

/** Adds a device by a Bluetooth search, by its code, or by the number below the code. */
export default function ChooseBlueToothAddMode({ navigation }: ScreenProps<'ChooseBlueToothAddMode'>) {
  const [typed, setTyped] = useState('')
  const fault = useFault()
  // Spaces around a pasted id are dropped for the check and the search, while the field keeps the
  // text as typed. A field with only spaces counts as empty and shows no button.
  const deviceid = typed.trim()
  // The keyboard's search key calls this too, even when the button is hidden, so the id is checked
  // here. A bad id leaves the user on the page with a message at the field.
  const search = () => {
    if (isDeviceId(deviceid)) navigation.navigate('ScanBlueToothDeviceScreen', { deviceid })
    else fault.tell(I18n.t('BLUETOOTH_WAYS_BAD_ID'))
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ADD_DEVICE')}
      bottom={deviceid !== '' && <MainButton name={I18n.t('NEXT_STEP')} onPress={search} />}
    >
      <Group>
        <Row
          icon={Search}
          name={I18n.t('BLUETOOTH_WAYS_SEARCH')}
          description={I18n.t('BLUETOOTH_WAYS_SEARCH_TEXT')}
          onPress={() => navigation.navigate('ScanBlueToothDeviceScreen')}
        />
        <Row
          icon={QrCode}
          name={I18n.t('BLUETOOTH_WAYS_CODE')}
          description={I18n.t('BLUETOOTH_WAYS_CODE_TEXT')}
          onPress={() => navigation.navigate('ScanQrCodeScreen')}
        />
      </Group>
      <Group note={I18n.t('BLUETOOTH_WAYS_ID_NOTE')}>
        <QXTextInput
          leftText={I18n.t('BLUETOOTH_WAYS_ID')}
          accessibilityLabel={I18n.t('BLUETOOTH_WAYS_ID')}
          value={typed}
          onChangeText={setTyped}
          fault={fault}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          onSubmitEditing={search}
        />
      </Group>
    </Page>
  )
}
