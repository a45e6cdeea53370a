/*
 * Renders the state of a `Pairing`: searching, accessories found, nothing found or doorbell
 * offline. As an observer it redraws when the count or the seconds change. The buttons follow the
 * same values: finish after a find, else cancel, joined by retry when no seconds are left.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { QXText } from '../../../ui/text/QXText'
import type { Pairing } from './Pairing'

function describeSearch({ pairing, found, silence }: Pairing): string {
  // A find is checked first, so it still shows if the doorbell goes offline afterwards.
  if (found) return I18n.t('SUB_DEVICE_FOUND', { count: found })
  if (silence) return silence
  // `pairing` is the number inside the `Pairing` here, not the object: 0 means that the search is
  // over.
  return I18n.t(pairing ? 'ADDING_SUB_DEVICE_TIPS' : 'NO_ACCESSORIES_FOUND')
}

/** Shows how many accessories a search has found, and how many seconds are left. */
export const PairingSheet = observer(function PairingSheet({ pairing, close }: { pairing: Pairing; close(): void }) {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const { silence } = pairing
  // Offline counts as 0 seconds, which hides the spinner and, without a find, offers the retry at
  // once.
  const seconds = silence ? 0 : Math.max(0, pairing.pairing)
  return (
    <>
      <View style={{ alignItems: 'center', gap: HorizontalSize(20), paddingVertical: HorizontalSize(24) }}>
        {seconds > 0 && <ActivityIndicator color={highLightTextColor} />}
        <QXText role="body" style={{ textAlign: 'center' }}>
          {describeSearch(pairing)}
        </QXText>
        {!silence && (
          <QXText role="note" digits>
            {`(${seconds}s)`}
          </QXText>
        )}
      </View>
      {pairing.found ? (
        <MainButton name={I18n.t('FINISH')} onPress={close} />
      ) : (
        <>
          {!seconds && <MainButton name={I18n.t('retry')} busy={pairing.isStarting} onPress={() => pairing.start()} />}
          <QuietButton name={I18n.t('CANCEL')} onPress={close} />
        </>
      )}
    </>
  )
})
