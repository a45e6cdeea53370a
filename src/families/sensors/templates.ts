import type { TemplateRow } from '../../things/templates/template'
import climate from './climate/types'

const templates: readonly TemplateRow[] = [...climate]

export default templates
