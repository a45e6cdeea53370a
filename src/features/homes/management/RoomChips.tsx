import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

const usual: readonly TextKey[] = [
  'ROOM_LIVING',
  'ROOM_KITCHEN',
  'ROOM_BEDROOM',
  'ROOM_CHILDREN',
  'ROOM_BATH',
  'ROOM_STUDY',
  'ROOM_HALL',
  'ROOM_GARDEN',
]

interface Props {
  chosen: readonly string[]
  onChange(rooms: string[]): void
}

/** The rooms that most homes have, one touch each. */
export function RoomChips({ chosen, onChange }: Props) {
  const styles = chipStyles.use()
  return (
    <View>
      <QXText role="note" accessibilityRole="header" style={styles.title}>
        {I18n.t('HOME_ROOMS')}
      </QXText>
      <View style={styles.chips}>
        {usual.map((key) => {
          const name = I18n.t(key)
          const isChosen = chosen.includes(name)
          const toggle = () => onChange(isChosen ? chosen.filter((room) => room !== name) : [...chosen, name])
          return (
            <QXTouchableOpacity
              key={key}
              accessibilityRole="checkbox"
              aria-checked={isChosen}
              accessibilityLabel={name}
              timeOutInterval={-1}
              onPress={toggle}
              style={[styles.chip, isChosen && styles.chosen]}
            >
              <QXText role="value" style={isChosen ? styles.chosenText : styles.text}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
      </View>
    </View>
  )
}

const chipStyles = createStyles((colors) => ({
  title: { marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(16), paddingTop: HorizontalSize(20) },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(30),
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.textColor },
  chosenText: { color: colors.buttonTitleColor },
}))
