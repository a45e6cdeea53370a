import type { TemplateRow } from '../../things/templates/template'

const templates: readonly TemplateRow[] = []

export default templates
