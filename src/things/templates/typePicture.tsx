import { observer } from 'mobx-react-lite'
import { DeviceTemplateRegistry } from './DeviceTemplateRegistry'
import type { Picture } from './template'

const findPicture = (uiid: number): Picture | undefined => {
  const template = DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid)
  return (template && template.icon) || undefined
}
/** By what stands in for them, and by type. */
const expected = new Map<Picture, Map<number, Picture>>()

/**
 * What devices of a type look like of which the home may have none: the type may still be on its way. Until it is there the
 * usual picture takes its place.
 */
export function getTypePicture(uiid: number, usual: Picture): Picture {
  const found = findPicture(uiid)
  if (found) return found
  const pictures = expected.get(usual) ?? new Map<number, Picture>()
  expected.set(usual, pictures)
  if (!pictures.has(uiid))
    pictures.set(
      uiid,
      observer(function ExpectedPicture(props) {
        const Drawing = findPicture(uiid) ?? usual
        return <Drawing {...props} />
      }),
    )
  return pictures.get(uiid)!
}
