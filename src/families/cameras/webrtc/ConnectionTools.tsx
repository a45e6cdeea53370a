/*
 * Offers the photo, talk and listen buttons for a `LiveConnection`. The buttons keep no state of
 * the connection themselves: as observers they draw what it reports, and a press goes back to it.
 */
import { observer } from 'mobx-react-lite'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Camera, Mic, Volume2, VolumeX } from '../../../ui/icons'
import { useOnce } from '../../../ui/touch/useOnce'
import { ToolButton } from '../shared/ToolButtons'
import { takeSnapshot } from './commands'
import type { LiveConnection } from './LiveConnection'

interface Props {
  connection: LiveConnection
  /** Lies on the picture. */
  isFloating?: boolean
}

/**
 * The press checks `isEnabled` itself, so a resting button starts no snapshot.
 */
export const PhotoTool = observer(function PhotoTool({ connection, isFloating }: Props) {
  const [busy, take] = useOnce(() => takeSnapshot(connection))
  return (
    <ToolButton
      {...{ isFloating, busy }}
      name={I18n.t('CAMERA_PHOTO')}
      icon={Camera}
      isResting={!connection.isEnabled}
      onPress={() => connection.isEnabled && take()}
    />
  )
})

/**
 * `toggleTalk` is handed over without its object, so it has to stay bound to the connection.
 */
export const TalkTool = observer(function TalkTool({ connection, isFloating }: Props) {
  const { isTalking, isEnabled } = connection
  const [, talk] = useOnce(connection.toggleTalk) // the phone may ask for a permission first
  return (
    <ToolButton
      isLarge
      isFloating={isFloating}
      name={I18n.t('CAMERA_TALK')}
      icon={Mic}
      isOn={isTalking}
      isResting={!isEnabled}
      onPress={talk}
    />
  )
})

/**
 * `name` changes the label alone; the icon and the action stay the same.
 */
export const ListenTool = observer(function ListenTool(props: Props & { name?: TextKey }) {
  const { connection, isFloating, name = 'CAMERA_LISTEN' } = props
  // `toggleListen` is also called detached from the connection.
  const { isListening, isEnabled, toggleListen } = connection
  return (
    <ToolButton
      isFloating={isFloating}
      name={I18n.t(name)}
      icon={isListening ? Volume2 : VolumeX}
      isOn={isListening}
      isResting={!isEnabled}
      onPress={toggleListen}
    />
  )
})
