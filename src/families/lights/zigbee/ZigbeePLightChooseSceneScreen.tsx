import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { type LightScene, lightScenes, readLook } from '../shared/lightScenes'
import { SceneGrid } from '../shared/SceneGrid'
import { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

export interface ChooseSceneParams {
  thing: Thing
  /** The scenes to choose from; all that there are without it. */
  sceneMap?: readonly LightScene[]
  /** A press starts the scene; otherwise "Save" hands it to `onPressSave`. */
  controlDevice?: boolean
  /** The one that is marked. */
  selectItem?: Pick<LightScene, 'key'>
  onPressSave?(chosen: { type: string; [values: string]: any }): void
}

const editor = 'ZigbeePEditSceneScreen'

/** The scenes of a Zigbee light, to start one or to choose it for later. */
export default observer(function ZigbeePLightChooseSceneScreen(props: ScreenProps<'ZigbeePLightChooseSceneScreen'>) {
  const { navigation, route } = props
  const { sceneMap = lightScenes, controlDevice, selectItem, onPressSave } = route.params as ChooseSceneParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  const [chosen, choose] = useState(selectItem?.key)
  const [asked, ask] = useState<string>()
  useHeader(navigation, I18n.t('RGB_SCENARIO'))
  if (!thing || !lamp) return null

  const getValues = (key: string): Params => ({ [key]: lamp.getScene(key) })
  const start = async (key: string) => {
    ask(key)
    await commandThing(thing, { switch: 'on', ltype: key, ...getValues(key) })
    ask(undefined)
  }
  const save = () => {
    if (!chosen) return
    onPressSave?.({ type: chosen, ltype: chosen, ...getValues(chosen) })
    navigation.goBack()
  }
  const running = lamp.isOn() ? lamp.ltype : undefined
  const scenes = sceneMap.map((scene) => ({
    ...scene,
    ...(scene.isEditable && readLook(lamp.getScene(scene.key))),
    name: I18n.t(scene.title),
  }))
  const getEdit = (key: string) =>
    hasRoute(editor) && sceneMap.find((scene) => scene.key === key)?.isEditable
      ? () => navigation.push(editor, { thing, ltype: key })
      : undefined
  return (
    <Page bottom={!controlDevice && <MainButton name={I18n.t('SAVE')} disabled={!chosen} onPress={save} />}>
      <Group>
        <View style={screenStyles.use().grid}>
          <SceneGrid
            scenes={scenes}
            running={controlDevice ? (asked ?? running) : chosen}
            onPress={(key) => (controlDevice ? void start(key) : choose(key))}
            getEdit={getEdit}
          />
        </View>
      </Group>
    </Page>
  )
})

const screenStyles = createStyles(() => ({ grid: { paddingVertical: HorizontalSize(28) } }))
