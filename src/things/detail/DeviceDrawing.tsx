import { observer } from 'mobx-react-lite'
import { Size } from '../../core/look/measures'
import type { Thing } from '../model/Thing'
import { getDeviceIcon } from '../templates/pictures'
import type { Picture } from '../templates/template'

interface Props {
  thing: Thing
  isOn?: boolean
  /** The type's own drawing. The owner may have chosen another one, which is then shown. */
  picture?: Picture
  /** Widths in design pixels: of the type's drawing, and of a chosen one. */
  size?: number
  iconSize?: number
  /** See `Picture`. */
  closed?: number
}

/** The large picture of the device on its page. */
export const DeviceDrawing = observer(function DeviceDrawing(props: Props) {
  const { thing, isOn, picture = thing.icon, size = 360, iconSize = 360, closed } = props
  const Drawn = getDeviceIcon(thing.tags?.deviceIconType ?? 'default', picture)
  return <Drawn size={Size(Drawn === picture ? size : iconSize)} on={isOn} closed={closed} />
})
