/*
 * Lets the user rename a scene panel's button and pick its picture. The route says which thing and
 * which button; the button is read into a draft, and both the input and the picture grid show the
 * draft and write back to it. The page gets the draft together with a save that checks the title
 * first.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { nameIcon } from '../../../ui/small/nameIcon'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { buttonOf, buttonPictures } from './buttons'

/** As many characters as the panel can show below a button. */
const maxTitleLength = 15

/** Edits the name and the picture of a button on a scene panel. */
export default observer(function SceneDetailEditingScreen({
  navigation,
  route,
}: ScreenProps<'SceneDetailEditingScreen'>) {
  const styles = editorStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => buttonOf(thing, route.params.index))
  const titleFault = useFault()
  const { title, icon } = draft.value
  const save = () => {
    // A title of nothing but spaces counts as empty: the fault is told at the input and the draft
    // stays unsaved.
    if (!title.trim()) return titleFault.tell(I18n.t('CONTENT_CANT_EMPTY'))
    // Trimming waits until saving, because doing it while typing would remove the space before the
    // next word. The edit must come before draft.save, or the untrimmed title would be saved.
    draft.edit({ title: title.trim() })
    return draft.save()
  }
  return (
    <Page navigation={navigation} title={I18n.t('SCENE_EDITING')} {...{ draft, save }}>
      <Group>
        <QXTextInput
          leftText={I18n.t('NAME')}
          placeholder={I18n.t('ENTER_A_NAME')}
          value={title}
          fault={titleFault}
          maxLength={maxTitleLength}
          onChangeText={(text) => draft.edit({ title: text })}
          isAtEnd
        />
      </Group>
      <View>
        <QXText role="note" accessibilityRole="header" style={styles.head}>
          {I18n.t('SCENE_BUTTON_PICTURE')}
        </QXText>
        <View accessibilityRole="radiogroup" style={styles.pictures}>
          {buttonPictures.map((Picture, place) => {
            // Icons count from 1 but places from 0, so the picture at place 2 is icon 3. The
            // onPress below adds the same 1; change both together.
            const isChosen = icon === place + 1
            return (
              <View key={place} style={styles.place}>
                <QXTouchableOpacity
                  accessibilityRole="radio"
                  accessibilityLabel={nameIcon(Picture)}
                  aria-checked={isChosen}
                  timeOutInterval={-1}
                  onPress={() => draft.edit({ icon: place + 1 })}
                  style={[styles.picture, isChosen && styles.chosen]}
                >
                  <Picture size={HorizontalSize(60)} color={(isChosen ? styles.chosenIcon : styles.icon).color} />
                </QXTouchableOpacity>
              </View>
            )
          })}
        </View>
      </View>
    </Page>
  )
})

/**
 * Places of 25% put four pictures in a row. The negative margin cancels the places' padding at the
 * outer edges, leaving gaps only between pictures. The transparent border reserves its width, so
 * choosing a picture doesn't shift its content.
 */
const editorStyles = createStyles((colors) => ({
  head: { marginBottom: HorizontalSize(14), marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(8) },
  place: { width: '25%', padding: HorizontalSize(8) },
  picture: {
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.field,
    backgroundColor: colors.itemBackgroundColor,
  },
  chosen: { borderColor: colors.highLightTextColor, backgroundColor: colors.cardLitBackgroundColor },
  icon: { color: colors.descColor },
  chosenIcon: { color: colors.highLightTextColor },
}))
