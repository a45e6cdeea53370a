/*
 * Shows the bulb's scenes in a sheet, plays the one that is pressed, and leads to its editor.
 * Playing goes through `playStoredScene`; once the bulb has accepted, an event tells the rest of
 * the app which scene runs and with which values. The sheet reads the bulb while rendering, so the
 * tile marked as running follows its `ltype`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { Check, Pencil } from '../../../ui/icons'
import { openSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { readLook } from '../shared/lightScenes'
import { playStoredScene } from '../shared/playScene'
import { SceneGrid } from '../shared/SceneGrid'
import type { LAN_FIVE_COLOR_BULB_PROTOCOL } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { findPartnerScene, partnerScenes } from './presets'

interface Props {
  thing: Thing
  bulb: LAN_FIVE_COLOR_BULB_PROTOCOL
  navigation: ScreenNavigation
  close(): void
}

/** Plays one of the bulb's scenes; true when the bulb has accepted. */
async function playPartnerScene({ thing, bulb }: Props, key: string): Promise<boolean> {
  // A key that no preset has counts as plain too.
  const isPlain = !findPartnerScene(key)?.isEditable
  // For an editable scene, a bulb reached by advertisements gets no parameters from here; in the
  // other cases the command carries the scene's last values.
  const toParams = () => (isPlain || !bulb.advertising ? bulb.toLight(key) : {})
  // A refused scene ends here, so no listener hears of a change that didn't happen.
  if (!(await playStoredScene(thing, [key], toParams, isPlain))) return false
  const change = { deviceid: thing.deviceid, ltype: key, [key]: bulb.getScene(key) }
  AppEventEmitter.emit(AppEventEmitter.EVENT.TAMBOREL_SCENE_CHANGE, change)
  return true
}

/**
 * The scenes of the bulb. A press plays one; after a press on "Edit" it opens the scene's editor. A borrower can't change what
 * is stored in the bulb.
 */
export const NewBottomSceneDialogComponent = observer(function NewBottomSceneDialog(props: Props) {
  const { thing, bulb, navigation, close } = props
  const [isEditing, edit] = useState(false)
  // Closes the sheet first, so that it doesn't stay open over the editor.
  const openEditor = (ltype: string) => {
    close()
    navigation.push('PartnerSceneEditScreen', { thing, ltype })
  }
  // An editable scene's tile takes its look from the bulb's present values, which are spread after
  // the preset and so replace it. A scene whose colours the user has changed thus shows the new
  // ones.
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
        onPress={(key) => (isEditing ? openEditor(key) : playPartnerScene(props, key))}
        getEdit={(key) => (isEditing ? () => openEditor(key) : undefined)}
      />
      {!bulb.advertising && !thing.sharedBy && (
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

/**
 * `close` comes from the sheet, so callers don't pass it.
 */
export const openScenes = (props: Omit<Props, 'close'>): void =>
  openSheet({ title: I18n.t('RGB_SCENARIO') }, (close) => <NewBottomSceneDialogComponent {...props} close={close} />)
