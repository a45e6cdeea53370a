import type { ComponentProps, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { ErrorBoundary } from '../../../ui/small/ErrorBoundary'
import { QXText } from '../../../ui/text/QXText'
import { AutomationRow } from './AutomationRow'
import { TapCard } from './TapCard'

/** A row of the list: two tap scenes, or one automation. */
export interface SceneRow {
  showType: SceneType
  scenes: SceneEntity[]
  /** Index of its first scene in the list. */
  from: number
}

/** Puts scenes into the rows of the list: tap scenes in pairs, automations one under the other. */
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
/** About how high a row is, for lists that draw only the visible rows. */
export const estimateHeight = (showType: SceneType): number =>
  HorizontalSize(gap + (showType === SceneType.Manual ? cardHeight : rowHeight))

/** Shows a note in place of a scene that can't be drawn, so that the others still are. */
function Guard({ children }: { children: ReactNode }) {
  const styles = rowStyles.use()
  return (
    <ErrorBoundary
      name="SceneRows"
      fallback={() => (
        <View style={styles.unreadable}>
          <QXText role="note">{I18n.t('SCENE_UNREADABLE')}</QXText>
        </View>
      )}
    >
      {children}
    </ErrorBoundary>
  )
}

interface Props extends Pick<ComponentProps<typeof TapCard>, 'navigation' | 'refuse' | 'onEnd'> {
  row: SceneRow
}
/** Two tap scenes side by side, or one automation. */
export function SceneRowView({ row, onEnd, ...props }: Props) {
  const { showType, scenes, from } = row
  const style = { flexDirection: 'row', gap: HorizontalSize(gap), paddingBottom: HorizontalSize(gap) } as const
  if (showType === SceneType.Auto)
    return (
      <View style={{ paddingBottom: HorizontalSize(gap) }}>
        <Guard>
          <AutomationRow scene={scenes[0]!} {...props} />
        </Guard>
      </View>
    )
  return (
    <View style={style}>
      {scenes.map((scene, index) => (
        <Guard key={scene.id}>
          <TapCard scene={scene} index={from + index} onEnd={onEnd} {...props} />
        </Guard>
      ))}
      {scenes.length === 1 && <View style={{ flex: 1 }} />}
    </View>
  )
}

const rowStyles = createStyles((colors) => ({
  unreadable: {
    flex: 1,
    minHeight: HorizontalSize(rowHeight),
    justifyContent: 'center',
    padding: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
}))
