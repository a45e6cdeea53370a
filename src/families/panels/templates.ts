import type { TemplateRow } from '../../things/templates/template'
import hub from './hub/type'

const templates: readonly TemplateRow[] = [hub]

export default templates
