import { LegendList, type LegendListRef } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { type ReactNode, type Ref, useMemo } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { getThingId } from './homeThings'
import { ThingItem } from './ThingItem'

type Row = { kind: 'above' } | { kind: 'tabs' } | { kind: 'things'; things: Thing[] }

const above: Row = { kind: 'above' }
const tabs: Row = { kind: 'tabs' }
const cardHeight = 252
const rowHeight = 152
const gap = 20

function toRows(things: Thing[], asCards: boolean): Row[] {
  const perRow = asCards ? 2 : 1
  const rows: Row[] = []
  for (let i = 0; i < things.length; i += perRow) rows.push({ kind: 'things', things: things.slice(i, i + perRow) })
  return rows
}

const getKey = (row: Row): string => (row.kind === 'things' ? row.things.map(getThingId).join(' ') : row.kind)
interface Props {
  ref?: Ref<LegendListRef>
  things: Thing[]
  navigation: ScreenNavigation
  /** Scrolls away with the things. */
  header?: ReactNode
  /** Stays at the top while the things scroll. */
  bar: ReactNode
  empty: ReactNode
  footer?: ReactNode
  onRefresh(): Promise<unknown>
  onEndReached?(): void
}

/** The one scrolling surface of the home tab. Only what is near the screen is drawn, however many things there are. */
export const ThingList = observer(function ThingList(props: Props) {
  const { ref, things, navigation, header, bar, empty, footer, onRefresh, onEndReached } = props
  const asCards = !homeStore.isSwitchToListStyle
  const rows = useMemo(() => [above, tabs, ...toRows(things, asCards)], [things, asCards])
  const { indicator, list, around } = usePullToRefresh(onRefresh)
  const render = ({ item }: { item: Row }) => {
    if (item.kind === 'above') return <View>{header}</View>
    if (item.kind === 'tabs') return <View>{bar}</View>
    return (
      <View style={{ flexDirection: 'row', gap: HorizontalSize(gap), padding: HorizontalSize(gap), paddingTop: 0 }}>
        {item.things.map((thing) => (
          <ThingItem key={getThingId(thing)} thing={thing} navigation={navigation} asCard={asCards} />
        ))}
        {asCards && item.things.length === 1 && <View style={{ flex: 1 }} />}
      </View>
    )
  }
  return (
    <View style={{ flex: 1 }} {...around}>
      {indicator}
      <LegendList
        ref={ref}
        data={rows}
        keyExtractor={getKey}
        renderItem={render}
        getItemType={({ kind }) => kind}
        estimatedItemSize={HorizontalSize(gap + (asCards ? cardHeight : rowHeight))}
        stickyHeaderIndices={[1]}
        extraData={[header, bar]}
        drawDistance={400}
        recycleItems={false}
        onEndReached={onEndReached}
        showsVerticalScrollIndicator={false}
        ListFooterComponent={<>{things.length ? footer : empty}</>}
        contentContainerStyle={{ paddingBottom: HorizontalSize(40) }}
        {...list}
      />
    </View>
  )
})
