/*
 * Provides photo, talk and listen buttons that work on a `LiveLine`. Each reads the line's
 * observable state while it draws, so a change there redraws the button, and presses call the
 * line's own methods.
 */
import { observer } from 'mobx-react-lite'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Camera, Mic, Volume2, VolumeX } from '../../../ui/icons'
import { useOnce } from '../../../ui/page/Page'
import { ToolButton } from '../shared/ToolButtons'
import { takeSnapshot } from './commands'
import type { LiveLine } from './LiveLine'

interface Props {
  line: LiveLine
  /** Stands on the picture. */
  isFloating?: boolean
}

/**
 * `busy` comes from `useOnce`, while `isEnabled` decides whether a press reaches `takeSnapshot` at
 * all.
 */
export const PhotoTool = observer(function PhotoTool({ line, isFloating }: Props) {
  const [busy, take] = useOnce(() => takeSnapshot(line))
  return (
    <ToolButton
      {...{ isFloating, busy }}
      name={I18n.t('CAMERA_PHOTO')}
      icon={Camera}
      isResting={!line.isEnabled}
      onPress={() => line.isEnabled && take()}
    />
  )
})

/**
 * `talk` loses its object here and must not depend on how it is called.
 */
export const TalkTool = observer(function TalkTool({ line, isFloating }: Props) {
  const { isTalking, isEnabled } = line
  const [, talk] = useOnce(line.talk) // the phone may ask for a permission first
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
 * Without a `name` the label is “Listen”; the icon follows `isListening` in either case.
 */
export const ListenTool = observer(function ListenTool(props: Props & { name?: TextKey }) {
  const { line, isFloating, name = 'CAMERA_LISTEN' } = props
  const { isListening, isEnabled, listen } = line
  return (
    <ToolButton
      isFloating={isFloating}
      name={I18n.t(name)}
      icon={isListening ? Volume2 : VolumeX}
      isOn={isListening}
      isResting={!isEnabled}
      onPress={listen}
    />
  )
})
