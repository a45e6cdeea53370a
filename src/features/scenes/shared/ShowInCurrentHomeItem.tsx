import { StyleSheet } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { SwitchRowItem } from '../../../ui/rows/SwitchRowItem'

/** Whether a tap scene stands on the home tab. */
export function ShowInCurrentHomeItem(props: { iconStateOn: boolean; onPress(state: boolean): unknown }) {
  const styles = itemStyles.use()
  return (
    <SwitchRowItem
      leftText={I18n.t('SHOW_IN_CURRENT_HOME')}
      iconType={SwitchRowItem.SWITCH}
      underLineStyle={styles.row}
      {...props}
    />
  )
}

const itemStyles = createStyles((colors, scheme) => ({
  row: {
    paddingHorizontal: HorizontalSize(30),
    borderColor: colors.borderColor,
    borderWidth: scheme === 'dark' ? 0 : StyleSheet.hairlineWidth,
    borderBottomWidth: scheme === 'dark' ? 0 : StyleSheet.hairlineWidth,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
