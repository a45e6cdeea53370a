/*
 * Draws a keypad's page as a picture, a note and a row for each entry of the reported `keyboard`
 * list. The rows get no press handler, so nothing here changes the keypad.
 */
import { I18n } from '../../../core/texts/I18n'
import { toNumber, toText } from '../../../core/util/outside'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { KeyRound } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { KEYBOARD_PROTOCOL } from './protocol'

/** The page of a keypad, which only lists its keys. */
export default detailScreen(KEYBOARD_PROTOCOL, function Keypad({ thing, protocol: { keyboard } }) {
  // An entry without a name gets a numbered label: `index` 2 gives "Key 3". The position is the
  // React key, so entries with equal `index` don't clash.
  return (
    <DetailPage hero={<DeviceDrawing thing={thing} size={260} />} note={I18n.t('KEYPAD_NOTE')}>
      <Group>
        {keyboard.map(({ index, name }, place) => (
          <Row
            key={place}
            icon={KeyRound}
            name={toText(name) || I18n.t('KEYPAD_KEY', { number: toNumber(index, place) + 1 })}
          />
        ))}
      </Group>
    </DetailPage>
  )
})
