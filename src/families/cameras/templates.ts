import { unsupportedItems } from '../../things/cards/unsupported'
import { deviceType } from '../../things/kits/deviceType'
import { PROTOCOL } from '../../things/protocol/PROTOCOL'
import { CameraPicture } from '../../things/templates/pictures'
import type { TemplateRow } from '../../things/templates/template'

const templates: readonly TemplateRow[] = [
  deviceType({
    uiid: 224,
    name: 'Camera with buttons',
    page: 'Uiid224_Camera_DetailScreen',
    protocol: PROTOCOL,
    icon: CameraPicture,
    list: unsupportedItems,
    features: ['EDIT_BUTTON'],
  }),
]

export default templates
