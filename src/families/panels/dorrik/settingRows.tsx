/*
 * Adds one row to the device section of the settings, which leads to the page for developer mode.
 * The list decides whether the row appears; the row itself decides from `rooted` whether it
 * carries the warning.
 */
import { observer } from 'mobx-react-lite'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { isOwners } from '../../../things/settings/deviceRows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'

/**
 * Used both in the list's entry and by the row's `push`, so that the two can't name different
 * pages.
 */
const route = 'DorrikMaskRomSettingScreen'

/** Opens the page that lets developers into the hub's system, and warns if that was ever done. */
const DeveloperRow = observer(function DeveloperRow({ name, thing, navigation }: SettingRowProps) {
  const styles = rowStyles.use()
  // Needed twice: as the visible description and in the accessibility label, which replaces what a
  // screen reader would otherwise read from the row.
  const warning = I18n.t('CURRENTLY_OR_PREVIOUSLY_ENABLE_MODE')
  return (
    <Row
      name={name}
      {...(thing.protocol.rooted && {
        description: (
          <QXText role="note" style={styles.warning}>
            {warning}
          </QXText>
        ),
        accessibilityLabel: `${name}, ${warning}`,
      })}
      onPress={() => navigation.push(route, { thing })}
    />
  )
})

const rowStyles = createStyles((colors) => ({ warning: { color: colors.errorTextColor } }))

export default [
  {
    section: 'device',
    label: 'DORRIK_DEVE_MODE',
    route,
    // Both must hold: the hub supports the setting, and `isOwners` accepts the thing.
    when: (thing) => DeviceFunctionCreator.isSupportDorrikMaskRomSetting(thing) && isOwners(thing),
    Row: DeveloperRow,
  },
] satisfies SettingItem[]
