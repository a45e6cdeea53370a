import type { TemplateRow } from '../../things/templates/template'
import hubs from './hub/types'
import matterBridge from './matterBridge/type'

const templates: readonly TemplateRow[] = [...hubs, matterBridge]

export default templates
