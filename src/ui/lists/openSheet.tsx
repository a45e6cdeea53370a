import { Fragment, type ReactNode, useCallback, useState } from 'react'
import { Keyboard, ScrollView, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { openLayer } from '../overlays/layers'
import { FootContext } from '../page/AtFoot'
import { Group } from '../page/Group'
import { Row, type RowProps } from '../page/Row'
import { QXActionSheet } from './QXActionSheet'

interface Options {
  title: string
  /** Called once, however the sheet goes. */
  onClosed?(): void
}

/** Something short at the foot of the screen; the page behind stays where it is. `draw` gets how to close it. */
export function openSheet({ title, onClosed }: Options, draw: (close: () => void) => ReactNode): void {
  let close = () => {}
  Keyboard.dismiss() // on a small phone there isn't room for both
  const layer = openLayer(
    <QXActionSheet title={title} onPressClose={() => close()} onPressBlank={() => close()}>
      <SheetContent>{draw(() => close())}</SheetContent>
    </QXActionSheet>,
    { onClosed },
  )
  close = () => layer.close()
}

interface Choice<T> extends Pick<RowProps, 'name' | 'description' | 'icon' | 'value' | 'danger' | 'disabled'> {
  id: T
}

interface ChoiceOptions<T> {
  title: string
  /** Explains all of them, below. */
  note?: string
  choices: readonly Choice<T>[]
  /** The one that is chosen now; without it the rows are things to do, not states. */
  picked?: T
}

/** One of a few, in a sheet. Answers its id, or nothing when the user closes the sheet. */
export const chooseInSheet = <T,>({ title, note, choices, picked }: ChoiceOptions<T>): Promise<T | undefined> =>
  new Promise((answer) =>
    openSheet({ title, onClosed: () => answer(undefined) }, (close) => (
      <Group note={note}>
        {choices.map(({ id, ...row }) => (
          <Row
            key={String(id)}
            {...row}
            arrow={false}
            picked={picked === undefined ? undefined : id === picked}
            onPress={() => {
              answer(id)
              close()
            }}
          />
        ))}
      </Group>
    )),
  )

/** Scrolls when it is higher than a sheet should be. Its main button stays in sight. */
export function SheetContent({ children }: { children: ReactNode }) {
  const styles = sheetStyles.use()
  const [feet, setFeet] = useState<Record<string, ReactNode>>({})
  const place = useCallback(
    (owner: string, content?: ReactNode) => setFeet((before) => ({ ...before, [owner]: content })),
    [],
  )
  const foot = Object.entries(feet).filter(([, content]) => content)
  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <FootContext value={place}>
          <View style={styles.content}>{children}</View>
        </FootContext>
      </ScrollView>
      {foot.length > 0 && (
        <View style={styles.foot}>
          {foot.map(([owner, content]) => (
            <Fragment key={owner}>{content}</Fragment>
          ))}
        </View>
      )}
    </>
  )
}

const sheetStyles = createStyles(() => ({
  content: { gap: VerticalSize(28), paddingHorizontal: HorizontalSize(28), paddingBottom: VerticalSize(32) },
  foot: { gap: VerticalSize(28), paddingHorizontal: HorizontalSize(28), paddingBottom: VerticalSize(32) },
}))
