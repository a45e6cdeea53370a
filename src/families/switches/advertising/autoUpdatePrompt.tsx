import { useEffect } from 'react'
import { View } from 'react-native'
import { attempt } from '../../../core/launch/attempt'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import type { DetailProps } from '../../../things/detail/detailScreen'
import type { Thing } from '../../../things/model/Thing'
import { isOwners } from '../../../things/settings/deviceRows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXText } from '../../../ui/text/QXText'

/** What automatic updates mean: when the device checks for them, if it has said so, and that it can't be used meanwhile. */
function Reasons({ range }: { range: readonly [from: string, to: string] | undefined }) {
  const styles = reasonStyles.use()
  const hours = range && I18n.t('AUTO_UPGRADE_DESC1', { time1: range[0], time2: range[1] })
  return (
    <View style={styles.list}>
      {[hours, I18n.t('AUTO_UPGRADE_DESC2')].filter(Boolean).map((text) => (
        <View key={text} style={styles.row}>
          <View style={styles.dot} />
          <QXText role="note" style={styles.text}>
            {text}
          </QXText>
        </View>
      ))}
    </View>
  )
}

const settingScreen = 'AutoUpdateOtaScreen'

/** Whether to ask about automatic updates: only the owner, and only if the device has reported its update setting. */
function mayAsk(thing: Thing): boolean {
  const { autoUpgrade } = thing.protocol
  if (!hasRoute(settingScreen) || thing.groupThing || !thing.online || !isOwners(thing)) return false
  return DeviceFunctionCreator.isSupportAutoUpdateOta(thing) && Boolean(autoUpgrade && !autoUpgrade.enable)
}

/** Asks once, for each device and phone, whether the device may update itself. */
async function dialogDetail1(thing: Thing, navigation: ScreenNavigation, keyPrefix: string): Promise<void> {
  const key = keyPrefix + thing.deviceid
  if (!mayAsk(thing) || (await DataStorageUtils.get<boolean>(key))) return
  const remember = () => void attempt('auto update question', () => DataStorageUtils.save(key, true))
  DialogUtil.createNormalDialog({
    title: I18n.t('AUTO_UPGRADE_DIALOG'),
    customBody: <Reasons range={thing.protocol.autoUpgrade?.range} />,
    cancelText: I18n.t('AUTO_UPGRADE_CANCEL'),
    confirmText: I18n.t('AUTO_UPGRADE_CONFIRM'),
    cancelCallBack: remember,
    confirmCallBack() {
      remember()
      navigation.navigate(settingScreen, { thing, onRightComponentPress: () => undefined })
    },
  })
}

/** Creates a part of a device's page that renders nothing, but asks about automatic updates when the page opens. */
export const autoUpdatePrompt = (keyPrefix: string) =>
  function AutoUpdatePrompt({ thing, navigation }: DetailProps) {
    useEffect(() => void dialogDetail1(thing, navigation, keyPrefix), []) // eslint-disable-line react-hooks/exhaustive-deps -- asked once
    return null
  }

const reasonStyles = createStyles((colors) => ({
  list: { gap: HorizontalSize(16) },
  row: { flexDirection: 'row', gap: HorizontalSize(20) },
  dot: {
    width: HorizontalSize(10),
    height: HorizontalSize(10),
    borderRadius: radius.round,
    marginTop: Size(16),
    backgroundColor: colors.highLightTextColor,
  },
  text: { flex: 1 },
}))
