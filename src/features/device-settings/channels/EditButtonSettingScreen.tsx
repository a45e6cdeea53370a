import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { KeyboardAvoidingView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getIconMap } from '../../../things/kits/buttonIcons'
import { ask, toast } from '../../../things/model/askCloud'
import type { ButtonConfig } from '../../../things/model/DeviceTags'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { ArrowUpDown } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { longestName } from '../name'
import { saveButtons } from './buttons'
import { chooseButtonIcon } from './chooseButtonIcon'

interface ButtonRowProps {
  button: ButtonConfig
  onChange(change: Partial<ButtonConfig>): void
}

function ButtonRow({ button: { name, title, iconIndex }, onChange }: ButtonRowProps) {
  const styles = buttonStyles.use()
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
        accessibilityLabel={title || name}
        placeholder={title}
        value={name}
        maxLength={longestName}
        onChangeText={(text) => onChange({ name: text })}
        returnKeyType="done"
        wrapStyle={styles.field}
      />
    </View>
  )
}

/** What the buttons say that a device shows beside its picture. */
export default observer(function EditButtonSettingScreen({
  navigation,
  route,
}: ScreenProps<'EditButtonSettingScreen'>) {
  const styles = buttonStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const [before] = useState(() => thing.tags.buttonIconConfig)
  const [buttonList, setButtonList] = useState<readonly ButtonConfig[]>(before)
  const isChanged = JSON.stringify(buttonList) !== JSON.stringify(before)

  const change = (place: number, part: Partial<ButtonConfig>) =>
    setButtonList((all) => all.map((button, index) => (index === place ? { ...button, ...part } : button)))
  const sort = () =>
    navigation.push('SortScreen', {
      sortListData: buttonList.map((button) => ({
        button,
        name: button.name,
        icon: getIconMap()[button.iconIndex]?.icon,
      })),
      type: 'customSort',
      navOptions: {
        centerText: I18n.t('BUTTON_ORDER'),
        onRightComponentPress(sorted: { button: ButtonConfig }[]) {
          setButtonList(sorted.map(({ button }) => button))
          navigation.goBack()
        },
      },
    })
  const save = async () => {
    const wanted = buttonList.map((button) => ({ ...button, name: button.name.trim() }))
    if (wanted.some(({ name }) => !name)) return toast('CONTENT_CANT_EMPTY')
    if (!isChanged || (await ask(() => saveButtons(thing, before, wanted)))) leave(navigation)
  }
  useHeader(navigation, I18n.t('EDIT_BUTTONS'), I18n.t('SAVE'), save, isChanged)
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.page}>
      <Page>
        <Group note={I18n.t('BUTTONS_NOTE')}>
          {buttonList.map((button, place) => (
            <ButtonRow key={button.id ?? place} button={button} onChange={(part) => change(place, part)} />
          ))}
        </Group>
        <Group>
          <Row icon={ArrowUpDown} name={I18n.t('BUTTON_ORDER')} onPress={sort} />
        </Group>
      </Page>
    </KeyboardAvoidingView>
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
