import { type ReactElement, type ReactNode, useState } from 'react'
import { RefreshControl } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

interface Pull {
  /** Must be placed above the list. */
  indicator: ReactNode
  /** Props for the list. */
  list: { refreshControl?: ReactElement<any> }
  /** Props for the view around the list. */
  around: object
}

/** Lets the user pull down a list to refresh it, with the phone's own indicator. */
export function usePullToRefresh(onRefresh: () => Promise<unknown>): Pull {
  const [refreshing, setRefreshing] = useState(false)
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const refresh = async () => {
    setRefreshing(true)
    await onRefresh().finally(() => setRefreshing(false))
  }
  return {
    indicator: null,
    list: {
      refreshControl: (
        <RefreshControl
          refreshing={refreshing}
          onRefresh={() => void refresh()}
          tintColor={highLightTextColor}
          colors={[highLightTextColor]}
        />
      ),
    },
    around: {},
  }
}
