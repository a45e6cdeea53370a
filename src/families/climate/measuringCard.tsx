import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { QXDeviceCard } from '../../things/cards/cards'
import type { Thing } from '../../things/model/Thing'

/** The card of a switch that tells below what it measures. */
export const measuringCard =
  (renderBottom: (thing: Thing) => ReactNode) => (thing: Thing, navigation: ScreenNavigation) => (
    <QXDeviceCard
      {...{ thing, navigation }}
      toggleAble
      hideDeviceState
      bottomDesComponent={() => renderBottom(thing)}
    />
  )
