/*
 * Joins the template rows of four camera families into one read-only list, `p2p` first, `gateway`
 * last.
 */
import type { TemplateRow } from '../../things/templates/template'
import gateway from './gateway/types'
import p2p from './p2p/types'
import partner from './partner/types'
import webrtc from './webrtc/types'

const templates: readonly TemplateRow[] = [...p2p, ...partner, ...webrtc, ...gateway]

export default templates
