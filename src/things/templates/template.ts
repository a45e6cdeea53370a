/** One device type: data plus small functions. */
export interface TemplateRow {
  uiid: number
}
