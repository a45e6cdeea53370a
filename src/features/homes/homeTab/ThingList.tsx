import { compareShallow } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, type Ref, useCallback, useMemo, useRef, useState } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import type { LongListRef } from '../../../ui/lists/longListProps'
import { LongList } from '../../../ui/lists/LongList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { getThingId } from './homeThings'
import { Moving } from './Moving'
import { Places } from './places'
import { ThingItem } from '../../../things/cards/ThingItem'

const cardHeight = 252
const rowHeight = 152
const gap = 20

/** A row of the list: one thing, or two cards. */
interface Row {
  things: Thing[]
  /** Place of its first thing in the list. */
  index: number
}
/** Puts one thing into each row, or two as cards. Unchanged rows stay the same objects, so that they aren't rendered again. */
function toRows(things: Thing[], columns: number, before: readonly Row[]): Row[] {
  const rows: Row[] = []
  for (let index = 0; index < things.length; index += columns) {
    const next = { index, things: things.slice(index, index + columns) }
    const old = before[rows.length]
    rows.push(old && compareShallow(old.things, next.things) ? old : next)
  }
  return rows
}

interface Props {
  ref?: Ref<LongListRef>
  things: Thing[]
  navigation: ScreenNavigation
  /** Shown above the things, and scrolls with them. */
  header?: ReactNode
  empty: ReactNode
  footer?: ReactNode
  onRefresh(): Promise<unknown>
  onEndReached?(): void
}

/** The devices as rows or cards. Only what is near the screen is rendered, however many there are. */
export const ThingList = observer(function ThingList(props: Props) {
  const { ref, things, navigation, header, empty, footer, onRefresh, onEndReached } = props
  const asCards = !homeStore.isSwitchToListStyle
  const columns = asCards ? 2 : 1
  const [places] = useState(() => new Places())
  const before = useRef<Row[]>([])
  const rows = useMemo(() => {
    places.remember(things.map(getThingId))
    return (before.current = toRows(things, columns, before.current))
  }, [places, things, columns])
  const { indicator, list, around } = usePullToRefresh(onRefresh)
  useWindowDimensions() // the space between cards follows a window that changes its size
  const space = HorizontalSize(gap)
  const renderThings = useCallback(
    (row: Row) => (
      <View style={{ flexDirection: 'row', gap: space, padding: space, paddingTop: 0 }}>
        {row.things.map((thing, place) => {
          const id = getThingId(thing)
          const motion = { id, index: row.index + place, columns, places }
          return (
            <Moving key={id} {...motion} style={{ flex: 1 }}>
              <ThingItem thing={thing} navigation={navigation} asCard={asCards} />
            </Moving>
          )
        })}
        {row.things.length < columns && <View style={{ flex: 1 }} />}
      </View>
    ),
    [navigation, asCards, columns, places, space],
  )
  return (
    <View style={{ flex: 1 }} {...around}>
      {indicator}
      <LongList
        ref={ref}
        data={rows}
        getKey={(row) => row.things.map(getThingId).join(' ')}
        render={renderThings}
        estimatedSize={HorizontalSize(gap + (asCards ? cardHeight : rowHeight))}
        onEndReached={onEndReached}
        showsVerticalScrollIndicator={false}
        header={header}
        footer={things.length ? footer : empty}
        contentContainerStyle={{ paddingTop: HorizontalSize(8), paddingBottom: HorizontalSize(40) }}
        {...list}
      />
    </View>
  )
})
