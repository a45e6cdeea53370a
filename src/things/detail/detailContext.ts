import { type ComponentType, createContext, type ReactNode, useContext } from 'react'
import type { ScreenNavigation } from '../../core/module'
import type { Thing } from '../model/Thing'
import type { ScreenPropsTemplate } from '../templates/template'

declare module '../../core/module' {
  interface Slots {
    /** Buttons before the settings in the header of every device's page. */
    detailHeader: ComponentType<Pick<DetailProps, 'thing' | 'navigation'>>
    /** Content at the very top of a device's page. */
    detailTop: ComponentType<Pick<DetailProps, 'thing' | 'navigation'>>
  }
}

/** The params of a device's page: the screen props of its type, and what the page that opens it adds. */
export interface DetailParams extends Partial<ScreenPropsTemplate> {
  thing: Thing
  /** For a partner's camera: its record for the partner's software. */
  cameraInfo?: unknown
  /** The key of a route that closes together with the page. */
  routKey?: string | null
  /** Leaves out the header, for full-screen pictures. */
  isHiddenHeader?: boolean
  /** Replaces what the back button does. */
  navOptions?: { onLeftComponentPress?(): void }
  /** Replaces the settings button in the header. */
  _renderRightComponent?(): ReactNode
}

/** What every component on a device's page can read, see `useDetail`. */
export interface DetailProps {
  /** The device as it is now: the home may have been loaded again since the page was opened. */
  thing: Thing
  navigation: ScreenNavigation
  params: DetailParams
}

export const DetailContext = createContext<DetailProps | undefined>(undefined)
/** The device and the params of the page, for components on a device's page. */
export const useDetail = (): DetailProps => useContext(DetailContext)!
