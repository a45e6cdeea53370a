import type { ComponentProps } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { AutomationRow } from './AutomationRow'
import { TapCard } from './TapCard'

export interface SceneRow {
  showType: SceneType
  scenes: SceneEntity[]
  /** Place of its first scene in the list. */
  from: number
}

/** Tap scenes stand in pairs, automations one under the other. */
export function toRows(scenes: readonly SceneEntity[], showType: SceneType): SceneRow[] {
  const perRow = showType === SceneType.Manual ? 2 : 1
  return Array.from({ length: Math.ceil(scenes.length / perRow) }, (_, row) => {
    const from = row * perRow
    return { showType, scenes: scenes.slice(from, from + perRow), from }
  })
}

const gap = 20
const cardHeight = 255
const rowHeight = 216
export const estimateHeight = (showType: SceneType): number =>
  HorizontalSize(gap + (showType === SceneType.Manual ? cardHeight : rowHeight))

/** They take turns, and only tint the cards: their words stay readable in light and dark. */
const colors = ['#3f6cdb', '#7f7dff', '#56c5b6', '#eaa930', '#7bba45', '#434155'].map((color) => `${color}3d`)

interface Props extends Pick<ComponentProps<typeof TapCard>, 'navigation' | 'refuse' | 'onEnd'> {
  row: SceneRow
  isColoured?: boolean
}
export function SceneRowView({ row, isColoured, onEnd, ...props }: Props) {
  const { showType, scenes, from } = row
  const style = { flexDirection: 'row', gap: HorizontalSize(gap), paddingBottom: HorizontalSize(gap) } as const
  if (showType === SceneType.Auto)
    return (
      <View style={{ paddingBottom: HorizontalSize(gap) }}>
        <AutomationRow scene={scenes[0]!} {...props} />
      </View>
    )
  return (
    <View style={style}>
      {scenes.map((scene, index) => (
        <TapCard
          key={scene.id}
          scene={scene}
          index={from + index}
          color={isColoured ? colors[(from + index) % colors.length] : undefined}
          onEnd={onEnd}
          {...props}
        />
      ))}
      {scenes.length === 1 && <View style={{ flex: 1 }} />}
    </View>
  )
}
