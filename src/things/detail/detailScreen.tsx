import { observer } from 'mobx-react-lite'
import { type ComponentType, createContext, type FunctionComponent, type ReactNode, useContext } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../core/module'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { ScreenPropsTemplate } from '../templates/template'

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

const DetailContext = createContext<DetailProps | undefined>(undefined)
/** For whatever stands on a device's page. */
export const useDetail = (): DetailProps => useContext(DetailContext)!

function findCurrent(thing: Thing): Thing {
  const { groupThing, groupId, deviceid } = thing
  const current = groupThing
    ? ThingsStore.findDeviceEntityByGroupId(groupId)
    : ThingsStore.findDeviceEntityById(deviceid)
  return current ?? thing
}

/**
 * Makes a screen of a device's page. The component draws a `DetailPage`; it is drawn again with every change of what it
 * reads.
 */
export function detailScreen(Page: FunctionComponent<DetailProps>): ComponentType<ScreenProps<any>> {
  const Content = observer(Page)
  return observer(function DetailScreen({ navigation, route }: ScreenProps<any>) {
    const params = route.params as DetailParams | undefined
    if (!params?.thing) return null
    const detail = { thing: findCurrent(params.thing), navigation, params }
    return (
      <DetailContext value={detail}>
        <Content {...detail} />
      </DetailContext>
    )
  })
}
