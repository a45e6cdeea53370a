import { observer } from 'mobx-react-lite'
import { ScrollView, View } from 'react-native'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableText } from '../../ui/touch/QXTouchableText'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { DeviceNetworkTips, HelpEntries } from './DeviceNetworkTips'
import { getMaskDescs } from './maskDescs'
import { PageScheme } from './pageScheme'

declare module '../templates/template' {
  interface ScreenPropsTemplate {
    /** Opens a page with more help; the offline mask leads there. */
    customViewDetails?(navigation: ScreenNavigation): void
  }
}

/** The whole page takes it on. */
export const maskColor = '#37393c'

/** A group has no connection of its own, and who hears advertisements can be reached without one. */
export function isMasked(thing: Thing): boolean {
  if (thing.groupThing || thing.isLocalThing || thing.protocol['advertising'] || DeviceHelper.isOnline(thing))
    return false
  const { hiddenDeviceMask } = thing.template.detailTemplate.screenProps
  return !(typeof hiddenDeviceMask === 'function' ? hiddenDeviceMask(thing) : hiddenDeviceMask)
}

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}

/** Lies over the page of a device that nobody reaches, and says what to look after. */
export const DeviceMaskComponent = observer(function DeviceMaskComponent({ thing, navigation }: Props) {
  const styles = maskStyles.get('dark')
  const { maskHiddenBtn, hiddenMaskFeedBack, customViewDetails } = thing.template.detailTemplate.screenProps
  const isPhoneOffline = !netWorkStore.network.isNetConnected
  const hints = getMaskDescs(thing)
  return (
    <PageScheme value="dark">
      <ScrollView style={styles.mask} contentContainerStyle={styles.content}>
        <QXText accessibilityRole="header" style={styles.title}>
          {I18n.t('DEVICE_OFFLINE_TEXT')}
        </QXText>
        <View style={styles.hints}>
          {hints.length > 0 && <QXText style={styles.heading}>{I18n.t('DEVICE_MASK_HEADING')}</QXText>}
          {hints.map((hint) => (
            <QXText key={hint} style={styles.hint}>
              {hint}
            </QXText>
          ))}
          {customViewDetails && (
            <QXTouchableText textStyle={styles.more} onPress={() => customViewDetails(navigation)}>
              {I18n.t('DEVICE_MASK_MORE')}
            </QXTouchableText>
          )}
        </View>
        {!maskHiddenBtn &&
          (isPhoneOffline ? <DeviceNetworkTips /> : <HelpEntries withFeedback={!hiddenMaskFeedBack} />)}
      </ScrollView>
    </PageScheme>
  )
})

const maskStyles = createStyles((colors) => ({
  mask: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, backgroundColor: maskColor },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'space-evenly',
    gap: HorizontalSize(60),
    paddingHorizontal: HorizontalSize(80),
    paddingVertical: HorizontalSize(60),
  },
  title: { color: colors.textColor, fontSize: Size(40), fontWeight: '700', textAlign: 'center' },
  hints: { alignSelf: 'stretch', gap: HorizontalSize(20) },
  heading: { color: colors.textColor, fontSize: Size(30), fontWeight: '700' },
  hint: { color: colors.descColor, fontSize: Size(28), lineHeight: Size(42) },
  more: { color: colors.highLightTextColor, fontSize: Size(28) },
}))
