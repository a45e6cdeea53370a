import { observer } from 'mobx-react-lite'
import { I18n } from '../../../../core/texts/I18n'
import { useAsked } from '../../../../things/command/useAsked'
import type { Thing } from '../../../../things/model/Thing'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import { QXText } from '../../../../ui/text/QXText'
import { ModeTiles, type ModeTile } from '../../../../things/kits/appliance/ModeTiles'
import { findChosen, type Item, type Tile } from './choices'
import { readState } from './FanState'

/** Draws the number of a speed as its icon. */
const figure = (value: string | number): ModeTile['icon'] =>
  function Figure({ color }: { color?: unknown }) {
    return (
      <QXText role="title" digits style={{ color: color as string }}>
        {value}
      </QXText>
    )
  } as unknown as ModeTile['icon']
const figures = [1, 2, 3, 4, 5, 6].map(figure)

interface Props {
  thing: Thing
  tile: Tile
  /** Whether the current choice is known and marked; otherwise items light up only while they are pressed. */
  isKnown: boolean
  onChoose(item: Item): Promise<unknown>
}

/** The choices behind a tile of the fan's page, such as its speeds. The sheet stays open after a choice. */
export const ItemSheet = observer(function ItemSheet({ thing, tile, isKnown, onChoose }: Props) {
  const [asked, ask] = useAsked<Item['value']>()
  const chosen = asked ?? findChosen(tile, readState(toCurrent(thing)))?.value
  return (
    <ModeTiles
      several={!isKnown}
      label={I18n.t(tile.name)}
      columns={tile.items.length === 4 ? 4 : 3}
      tiles={tile.items.map((item) => ({
        name: I18n.t(item.name),
        icon: item.icon ?? figures[Number(item.value) - 1]!,
        isOn: isKnown ? item.value === chosen : undefined,
        onPress: () => void ask(item.value, onChoose(item)),
      }))}
    />
  )
})
