import type { Routes, ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { laterView } from '../../../things/templates/later'
import type { Params } from '../../../things/templates/template'

const DIYRow = laterView(async () => (await import('./DIYSettingRow')).DIYSettingRow)
/** Creates the row that opens the page (`screen`) on which the user sets the light after a power cut. */
export const powerOnLight =
  (screen: keyof Routes) =>
  (navigation: ScreenNavigation, thing: Thing, startupDiy: Params, saveDIYData: (data: Params) => void) => (
    <DIYRow {...{ screen, navigation, thing, startupDiy, saveDIYData }} />
  )
