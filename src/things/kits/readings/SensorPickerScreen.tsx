import type { ReactNode } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Page, useHeader } from '../../../ui/page/Page'

declare module '../../../core/module' {
  interface Routes {
    SensorPickerScreen: {
      title: string
      /** The controls for the condition: bounds for the reading, or a level that the sensor reports, such as "dry". */
      picker: ReactNode
      /** Saves the condition. */
      onPressHeaderRight?(navigation: ScreenNavigation): void
      isChanged?(): boolean
    }
  }
}

/** The page on which a scene's condition for a sensor's reading is set. */
export default function SensorPickerScreen({ navigation, route }: ScreenProps<'SensorPickerScreen'>) {
  const { title, picker, onPressHeaderRight, isChanged } = route.params
  useHeader(navigation, title, I18n.t('Save'), () => onPressHeaderRight?.(navigation), isChanged)
  return (
    <Page>
      {/* the card keeps a distance of its own */}
      <View style={{ marginHorizontal: -HorizontalSize(28) }}>{picker}</View>
    </Page>
  )
}
