import { observer } from 'mobx-react-lite'
import { DeviceTemplateRegistry } from './DeviceTemplateRegistry'
import type { Picture } from './template'

const findPicture = (uiid: number): Picture | undefined => {
  const template = DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid)
  return (template && template.icon) || undefined
}
/** Pictures of types that weren't loaded when they were needed, by fallback and type. */
const laterPictures = new Map<Picture, Map<number, Picture>>()

/**
 * The picture of a device type, for lists of types that the home may not have. If the type isn't loaded yet, `fallback` is
 * shown until then.
 */
export function getTypePicture(uiid: number, fallback: Picture): Picture {
  const found = findPicture(uiid)
  if (found) return found
  const pictures = laterPictures.get(fallback) ?? new Map<number, Picture>()
  laterPictures.set(fallback, pictures)
  if (!pictures.has(uiid))
    pictures.set(
      uiid,
      observer(function ExpectedPicture(props) {
        const Drawing = findPicture(uiid) ?? fallback
        return <Drawing {...props} />
      }),
    )
  return pictures.get(uiid)!
}
