import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { SceneEditor } from './SceneEditor'

/** Chooses the home of a new scene, if there are several. Guests of the current home have to choose one of their own. */
export const HomeOfScene = observer(function HomeOfScene({ editor }: { editor: SceneEditor }) {
  const { familyid, familyName } = editor.scene
  const homes = homeStore.ownHomeList
  if (homeStore.homeList.length < 2) return null
  const choose = async () => {
    const id = await chooseInSheet({
      title: I18n.t('SCENE_HOME'),
      choices: homes.map((home) => ({ id: home.id!, name: home.name ?? '' })),
      picked: familyid,
    })
    const home = homes.find((one) => one.id === id)
    if (home) editor.change((scene) => Object.assign(scene, { familyid: home.id, familyName: home.name }))
  }
  return (
    <Group>
      <Row
        name={I18n.t('SCENE_HOME')}
        value={familyName}
        onPress={homes.length > 1 ? () => void choose() : undefined}
      />
    </Group>
  )
})
