import { type ComponentType, createContext, type ReactNode, useContext } from 'react'
import type { ScreenNavigation } from '../../core/module'
import type { Thing } from '../model/Thing'
import type { ScreenPropsTemplate } from '../templates/template'

declare module '../../core/module' {
  interface Slots {
    /** Buttons before the settings in the header of every device's page. */
    detailHeader: ComponentType<Pick<DetailProps, 'thing' | 'navigation'>>
    /** What stands above everything else on a device's page. */
    detailTop: ComponentType<Pick<DetailProps, 'thing' | 'navigation'>>
  }
}

/** What a device's page is opened with: the screen props of its type, and what the opener adds. */
export interface DetailParams extends Partial<ScreenPropsTemplate> {
  thing: Thing
  cameraInfo?: unknown
  /** Of the route to leave with the page. */
  routKey?: string | null
  /** For full-screen pictures. */
  isHiddenHeader?: boolean
  /** The opener's own way back. */
  navOptions?: { onLeftComponentPress?(): void }
  /** Stands at the end of the header, in place of the settings. */
  _renderRightComponent?(): ReactNode
}

export interface DetailProps {
  /** The device as it is now: the home may have been loaded again since the page was opened. */
  thing: Thing
  navigation: ScreenNavigation
  params: DetailParams
}

export const DetailContext = createContext<DetailProps | undefined>(undefined)
/** For whatever stands on a device's page. */
export const useDetail = (): DetailProps => useContext(DetailContext)!
