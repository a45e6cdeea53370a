/*
 * Lays out a hub's detail page: its drawing, a line of state, the bar and the list of sub-devices.
 * The hub comes from the detail context, so this has to be rendered inside a detail screen. Props
 * that the stage doesn't use itself go on to the list.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { useDetail } from '../../../things/detail/detailContext'
import { DetailPage } from '../../../things/detail/DetailPage'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { describeSubDevices, SubDeviceList } from '../../../things/kits/hub/SubDeviceList'

interface Props extends ComponentProps<typeof SubDeviceList> {
  bar?: readonly DetailBarEntry[]
  /** Further buttons of the hub. */
  children?: ReactNode
}

/** The page of a hub, which has nothing to switch: the devices behind it. */
export const HubStage = observer(function HubStage({ bar = [], children, ...list }: Props) {
  const { thing } = useDetail()
  // `isUsed` stands in for an on state, which a hub lacks.
  const { word, note, isUsed } = describeSubDevices(thing)
  return (
    <DetailPage
      hero={<DeviceDrawing thing={thing} isOn={isUsed} size={240} iconSize={240} />}
      {...{ word, note }}
      bar={bar}
    >
      {children}
      <SubDeviceList {...list} />
    </DetailPage>
  )
})
