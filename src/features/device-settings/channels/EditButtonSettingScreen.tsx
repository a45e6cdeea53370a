/*
 * Edits a device's buttons in a draft, and nothing is stored before the user saves. Each row
 * reports just the fields that changed, and `change` merges them into the button with that id. The
 * order is edited on a separate sort screen, whose result comes back into the same draft. `save`
 * tidies the names first and then hands over to the draft.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { getIconMap } from '../../../things/kits/buttonIcons'
import { type Button, getButtonTitle } from '../../../things/model/DeviceTags'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { ArrowUpDown } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { maxNameLength } from '../../../things/model/names'
import { buttonsOf } from './buttons'
import { chooseButtonIcon } from './chooseButtonIcon'

interface ButtonRowProps {
  button: Button
  /** The default name, shown until the user enters one. */
  title: string
  /**
   * Gets only the changed fields. A cleared name comes as `{ name: undefined }`, with the key
   * present, so that merging it removes the old name.
   */
  onChange(change: Partial<Button>): void
}

function ButtonRow({ button: { name = '', iconIndex }, title, onChange }: ButtonRowProps) {
  const styles = buttonStyles.use()
  // An index that the map doesn't know shows the first picture, so the row can always be drawn.
  const { icon: Icon } = getIconMap()[iconIndex] ?? getIconMap()[0]!
  const label = I18n.t('BUTTON_PICTURE', { name: name || title })
  return (
    <View style={styles.row}>
      <QXTouchableOpacity
        accessibilityLabel={label}
        onPress={() => chooseButtonIcon(label, iconIndex, (next) => onChange({ iconIndex: next }))}
        style={styles.icon}
      >
        <Icon size={HorizontalSize(44)} />
      </QXTouchableOpacity>
      <QXTextInput
        accessibilityLabel={title}
        placeholder={title}
        value={name}
        maxLength={maxNameLength}
        onChangeText={(text) => onChange({ name: text || undefined })}
        returnKeyType="done"
        wrapStyle={styles.field}
      />
    </View>
  )
}

/** Edits the names, pictures and order of the buttons beside a device's picture. */
export default observer(function EditButtonSettingScreen({
  navigation,
  route,
}: ScreenProps<'EditButtonSettingScreen'>) {
  const styles = buttonStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => buttonsOf(thing))
  const buttons = draft.value

  // Matches by id and not by place, so an edit reaches the right button after sorting too. The
  // draft gets a new array, and the old buttons aren't mutated.
  const change = (id: number, part: Partial<Button>) =>
    draft.edit(buttons.map((button) => (button.id === id ? { ...button, ...part } : button)))
  // Each entry carries its whole button along, so the sorted list can be turned back into buttons
  // without a lookup. Names and pictures are added just for display. A button without a name shows
  // the default of its present place, and takes on that of its new place once moved: from place 2
  // to place 0, it goes from `getButtonTitle(2)` to `getButtonTitle(0)`.
  const sort = () =>
    navigation.push('SortScreen', {
      sortListData: buttons.map((button, place) => ({
        button,
        name: button.name || getButtonTitle(place),
        icon: getIconMap()[button.iconIndex]?.icon,
      })),
      type: 'customSort',
      navOptions: {
        centerText: I18n.t('BUTTON_ORDER'),
        // Changes the draft only: the new order still has to be saved on this page.
        onRightComponentPress(sorted: { button: Button }[]) {
          draft.edit(sorted.map(({ button }) => button))
          navigation.goBack()
        },
      },
    })
  // Names are trimmed here and not while typing, as that would swallow the space in "Hall lamp" as
  // soon as it was entered. A name of spaces alone becomes `undefined`, which brings the default
  // back. The edit has to come before `draft.save()`, or the untrimmed names would be saved.
  const save = () => {
    draft.edit(buttons.map((button) => ({ ...button, name: button.name?.trim() || undefined })))
    return draft.save()
  }
  return (
    <View style={styles.page}>
      <Page navigation={navigation} title={I18n.t('EDIT_BUTTONS')} draft={draft} save={save}>
        <Group note={I18n.t('BUTTONS_NOTE')}>
          {buttons.map((button, place) => (
            <ButtonRow
              key={button.id}
              button={button}
              title={getButtonTitle(place)}
              onChange={(part) => change(button.id, part)}
            />
          ))}
        </Group>
        <Group>
          <Row icon={ArrowUpDown} name={I18n.t('BUTTON_ORDER')} onPress={sort} />
        </Group>
      </Page>
    </View>
  )
})

const buttonStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginStart: HorizontalSize(10), // in line with the icons of other rows
  },
  field: { flex: 1, paddingStart: 0 },
}))
