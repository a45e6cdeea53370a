import type { ReactNode } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { QXDeviceCard } from '../../things/cards/cards'
import { StatusLine } from '../../things/cards/parts'
import { type Reading, ReadingLine } from '../../things/kits/readings/Readings'
import type { Thing } from '../../things/model/Thing'

/** The card of a switch with its readings at the bottom. */
export const measuringCard =
  (renderBottom: (thing: Thing) => ReactNode) => (thing: Thing, navigation: ScreenNavigation) => (
    <QXDeviceCard
      {...{ thing, navigation }}
      toggleAble
      hideDeviceState
      bottomDesComponent={() => renderBottom(thing)}
    />
  )

/** A heater's status, such as "Heating", and the room's temperature beside it. */
export const StatusAndRoomTemperature = ({ status, ...room }: { status: string } & Pick<Reading, 'value' | 'unit'>) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: HorizontalSize(20) }}>
    <StatusLine text={status} />
    <ReadingLine readings={[{ quantity: 'temperature', ...room }]} />
  </View>
)
