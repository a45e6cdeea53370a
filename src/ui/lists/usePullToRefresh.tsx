import { type ReactElement, type ReactNode, useState } from 'react'
import { RefreshControl } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

interface Pull {
  /** Stands above the list. */
  indicator: ReactNode
  /** Props of the list, and of the view that holds it. */
  list: { refreshControl?: ReactElement<any> }
  around: object
}

/** The phone's own way to pull a list for news. */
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
