import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { Check, Pencil } from '../../../ui/icons'
import { openSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { readLook } from '../shared/lightScenes'
import { playStoredScene, sendScene } from '../shared/playScene'
import { SceneGrid } from '../shared/SceneGrid'
import { LAN_FIVE_COLOR_BULB_PROTOCOL } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { findPartnerScene, partnerScenes } from './presets'

type Bulb = LAN_FIVE_COLOR_BULB_PROTOCOL

/** Plays one of the bulb's scenes, or saves it with edited `values`; true when the bulb has accepted. */
export async function playPartnerScene(thing: Thing, key: string, values?: Params): Promise<boolean> {
  const bulb = stateOf(thing, LAN_FIVE_COLOR_BULB_PROTOCOL)
  if (!bulb) return false
  const isPlain = !findPartnerScene(key)?.isEditable
  const toParams = () => (isPlain || !bulb.advertising ? bulb.toLight(key, values) : {})
  const sending = values ? sendScene(thing, toParams(), isPlain) : playStoredScene(thing, [key], toParams, isPlain)
  if (!(await sending)) return false
  const { deviceid } = thing
  const light = values ?? bulb.getScene(key)
  AppEventEmitter.emit(AppEventEmitter.EVENT.TAMBOREL_SCENE_CHANGE, { deviceid, ltype: key, [key]: light })
  return true
}

interface Props {
  thing: Thing
  bulb: Bulb
  navigation: ScreenNavigation
  close(): void
}
/** The scenes of the bulb. A press plays one; after a press on "Edit" it opens the scene's editor. */
export const NewBottomSceneDialogComponent = observer(function NewBottomSceneDialog(props: Props) {
  const { thing, bulb, navigation, close } = props
  const [isEditing, edit] = useState(false)
  const openEditor = (ltype: string) => {
    close()
    navigation.push('PartnerSceneEditScreen', { thing, ltype })
  }
  const tiles = partnerScenes.map((scene) => ({
    ...scene,
    ...(scene.isEditable && readLook(bulb.getScene(scene.key))),
    name: I18n.t(scene.title),
  }))
  return (
    <View style={{ gap: HorizontalSize(20), paddingTop: HorizontalSize(16) }}>
      <SceneGrid
        scenes={tiles}
        running={bulb.advertising || bulb.isOn() ? bulb.ltype : undefined}
        onPress={(key) => (isEditing ? openEditor(key) : playPartnerScene(thing, key))}
        getEdit={(key) => (isEditing ? () => openEditor(key) : undefined)}
      />
      {!bulb.advertising && (
        <Group>
          <Row
            name={I18n.t(isEditing ? 'FINISH' : 'EDIT')}
            icon={isEditing ? Check : Pencil}
            arrow={false}
            onPress={() => edit(!isEditing)}
          />
        </Group>
      )}
    </View>
  )
})

export const openScenes = (props: Omit<Props, 'close'>): void =>
  openSheet({ title: I18n.t('RGB_SCENARIO') }, (close) => <NewBottomSceneDialogComponent {...props} close={close} />)
