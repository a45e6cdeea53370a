import { colord } from 'colord'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { DetailActionBar } from './DetailActionBar'
import type { DetailBarEntry } from './DetailBarEntry'
import { DetailHeader } from './DetailHeader'
import { useDetail } from './detailScreen'
import { DeviceMaskComponent, isMasked, maskColor } from './DeviceMaskComponent'
import { ListAndDetailTopAlertComponent } from './ListAndDetailTopAlertComponent'
import { PageBackground } from './PageBackground'
import { PageScheme } from './pageScheme'

const lampColors = { onBgColor: '#ffffff', offBgColor: '#37393c' }

interface Props {
  /** Lights the whole page up with the device, or darkens it. Without it the page has the colour of the app. */
  isOn?: boolean
  /** In place of the colour that follows from that. */
  color?: string
  /** Entries at the foot of the page. */
  bar?: readonly DetailBarEntry[]
  children: ReactNode
}

/**
 * What every device's page has around its body: header, alerts, the bar at its foot, and the mask of a device that is
 * offline. What stands on the page takes its colours from `usePageColors` and `usePageStyles`.
 */
export const DetailPage = observer(function DetailPage({ isOn, color, bar = [], children }: Props) {
  const appColors = getThemeColor(useQXColorScheme())
  const { thing, navigation, params } = useDetail()
  const { onBgColor, offBgColor } = params.pageBg ?? lampColors
  const hasMask = isMasked(thing)
  const ownColor = color ?? (isOn === undefined ? appColors.deviceDetailBg : isOn ? onBgColor : offBgColor)
  const page = hasMask ? maskColor : ownColor
  return (
    <PageScheme value={colord(page).isDark() ? 'dark' : 'light'}>
      <PageBackground color={page}>
        <DetailHeader />
        <ListAndDetailTopAlertComponent thing={thing} />
        <View style={{ flex: 1 }}>
          <View style={{ flex: 1 }} aria-hidden={hasMask}>
            {children}
          </View>
          <DetailActionBar actionArray={bar} />
          {hasMask && <DeviceMaskComponent thing={thing} navigation={navigation} />}
        </View>
      </PageBackground>
    </PageScheme>
  )
})
