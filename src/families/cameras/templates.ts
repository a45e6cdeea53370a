import type { TemplateRow } from '../../things/templates/template'
import p2p from './p2p/types'
import partner from './partner/types'

const templates: readonly TemplateRow[] = [...p2p, ...partner]

export default templates
