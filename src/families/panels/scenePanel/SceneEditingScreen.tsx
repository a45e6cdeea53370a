/*
 * Turns the entries of getButtons into rows and pushes the detail editor with the thing and the
 * pressed button's index, which counts from 1. The rows come from the panel's state, read during
 * each render, and nothing is sent from here.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getButtons, pictureOf } from './buttons'

/** Lists the buttons of a scene panel. Each opens its editor. */
export default observer(function SceneEditingScreen({ navigation, route }: ScreenProps<'SceneEditingScreen'>) {
  // Each row's icon goes through pictureOf, so a button whose stored number has no picture shows
  // the first one.
  const thing = useCurrentThing(route.params.thing, navigation)
  return (
    <Page navigation={navigation} title={I18n.t('SCENE_EDITING')}>
      <Group note={I18n.t('SCENE_BUTTONS_NOTE')}>
        {getButtons(thing).map((button) => (
          <Row
            key={button.index}
            icon={pictureOf(button)}
            name={button.title}
            onPress={() => navigation.push('SceneDetailEditingScreen', { thing, index: button.index })}
          />
        ))}
      </Group>
    </Page>
  )
})
