import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { Routes, ScreenNavigation } from '../../core/module'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableText } from '../../ui/touch/QXTouchableText'
import { QXDeviceIcon } from '../cards/parts'
import { describeOffline, isAlarmed } from '../cards/state'
import { DeviceHelper } from '../model/DeviceHelper'
import { getStateAge } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import type { DetailBarEntry } from './DetailBarEntry'
import { HelpBar } from './HelpBar'
import { getMaskDescs } from './maskDescs'

declare module '../templates/template' {
  interface ScreenPropsTemplate {
    /** Opens a page with more help; the offline mask leads there. */
    customViewDetails?(navigation: ScreenNavigation): void
    /** Pages that help with one of the hints, by its place from 0. */
    maskLinks?: Readonly<Record<number, { text: TextKey; route: keyof Routes }>>
    /** Drawn instead of the offline mask, for devices that may still be reachable in another way. */
    getMask?(thing: Thing): ReactNode
    /** What "Try again" does beside asking the cloud. */
    tryAgain?(thing: Thing): Promise<unknown>
  }
}

/** Whether the offline mask covers the thing's page. Never for groups, and for devices that need no connection. */
export function isMasked(thing: Thing): boolean {
  if (thing.groupThing || thing.isLocalThing || thing.protocol?.advertising || DeviceHelper.isOnline(thing))
    return false
  const { hiddenDeviceMask } = thing.template.detailTemplate.screenProps
  return !(typeof hiddenDeviceMask === 'function' ? hiddenDeviceMask(thing) : hiddenDeviceMask)
}

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  /** The bar of the covered page. Entries that don't need the device stay. */
  bar: readonly DetailBarEntry[]
}

/** The offline mask: covers the controls while the device can't be reached, and says what to check. */
export const DeviceMaskComponent = observer(function DeviceMaskComponent({ thing, navigation, bar }: Props) {
  const styles = maskStyles.use()
  const { screenProps } = thing.template.detailTemplate
  const { maskHiddenBtn, hiddenMaskFeedBack, customViewDetails, maskLinks = {}, getMask, tryAgain } = screenProps
  const own = getMask?.(thing)
  const hints = getMaskDescs(thing)
  if (own) return own
  return (
    <View style={styles.mask}>
      <ScrollView contentContainerStyle={styles.content}>
        <QXDeviceIcon thing={thing} size={260} />
        <View style={styles.words}>
          <QXText role="title" accessibilityRole="header" style={styles.centred}>
            {I18n.t('DEVICE_OFFLINE_TEXT')}
          </QXText>
          {(getStateAge(thing).until !== undefined || isAlarmed(thing)) && (
            <QXText role="note">{describeOffline(thing)}</QXText>
          )}
        </View>
        {(hints.length > 0 || customViewDetails) && (
          <View style={styles.hints}>
            {hints.length > 0 && <QXText role="heading">{I18n.t('DEVICE_MASK_HEADING')}</QXText>}
            {hints.map((hint, place) => {
              const link = maskLinks[place]
              return (
                <View key={hint} style={styles.hint}>
                  <QXText role="note" style={styles.advice}>
                    {hint}
                  </QXText>
                  {link && (
                    <QXTouchableText
                      textStyle={styles.more}
                      onPress={() => navigation.push(link.route as string, { thing })}
                    >
                      {I18n.t(link.text)}
                    </QXTouchableText>
                  )}
                </View>
              )
            })}
            {customViewDetails && (
              <QXTouchableText textStyle={styles.more} onPress={() => customViewDetails(navigation)}>
                {I18n.t('DEVICE_MASK_MORE')}
              </QXTouchableText>
            )}
          </View>
        )}
      </ScrollView>
      <HelpBar
        entries={bar.filter(({ isAlwaysThere }) => isAlwaysThere)}
        hasRetry={!maskHiddenBtn}
        hasFeedback={!hiddenMaskFeedBack}
        tryAgain={() => tryAgain?.(thing)}
      />
    </View>
  )
})

const maskStyles = createStyles((colors) => ({
  mask: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(36),
    padding: HorizontalSize(30),
  },
  words: { alignItems: 'center', gap: HorizontalSize(8) },
  centred: { textAlign: 'center' },
  hints: {
    alignSelf: 'stretch',
    gap: HorizontalSize(16),
    padding: HorizontalSize(32),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  hint: { gap: HorizontalSize(8) },
  advice: { color: colors.textColor }, // on a veil the paler tone is hard to read
  more: { color: colors.highLightTextColor },
}))
