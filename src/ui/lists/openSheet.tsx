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
  /** Called once, in whichever way the sheet is closed. */
  onClosed?(): void
}

/** Opens a sheet at the foot of the screen. `render` returns its content, and gets a function that closes the sheet. */
export function openSheet({ title, onClosed }: Options, render: (close: () => void) => ReactNode): void {
  let close = () => {}
  Keyboard.dismiss() // on a small phone there isn't room for both
  const layer = openLayer(
    <QXActionSheet title={title} onPressClose={() => close()} onPressBlank={() => close()}>
      <SheetContent>{render(() => close())}</SheetContent>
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
  /** Explanation below the choices. */
  note?: string
  choices: readonly Choice<T>[]
  /** The present choice, which has a tick. Left out where the rows are actions. */
  picked?: T
}

/**
 * Lets the user choose one of a few entries in a sheet. Resolves with its id, or with undefined if the sheet is closed.
 */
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

/** The content of a sheet. It scrolls if it is too high; its main button stays in sight below it. */
export function SheetContent({ children }: { children: ReactNode }) {
  const styles = sheetStyles.use()
  const [feet, setFeet] = useState<Record<string, ReactNode>>({})
  const setFoot = useCallback(
    (owner: string, content?: ReactNode) => setFeet((before) => ({ ...before, [owner]: content })),
    [],
  )
  const foot = Object.entries(feet).filter(([, content]) => content)
  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        <FootContext value={setFoot}>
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
