/*
 * Wraps React Native's `SectionList` in a view that fills its parent and passes plain values to
 * the render callbacks. Other props are spread after the defaults for the scroll bar and the keys,
 * so a caller can replace those two, but before the sections and the renderers, which it can't.
 */
import type { ReactElement } from 'react'
import { SectionList, type SectionListProps, View } from 'react-native'

interface Section<T, S> {
  section: S
  data: readonly T[]
}

interface Props<T, S> extends Omit<
  SectionListProps<T, Section<T, S>>,
  'sections' | 'renderItem' | 'renderSectionHeader' | 'data'
> {
  data: readonly Section<T, S>[]
  renderItemView(item: T, index: number): ReactElement
  renderSectionHeader(section: S): ReactElement
}

/** Rows under section headers, which `renderSectionHeader` makes from the value of each section. */
export const SectionListView = <T, S>({ data, renderItemView, renderSectionHeader, ...props }: Props<T, S>) => (
  <View style={{ flex: 1 }}>
    <SectionList<T, Section<T, S>>
      showsVerticalScrollIndicator={false}
      keyExtractor={(item, index) => `${String(item)}${index}`}
      {...props}
      sections={data}
      renderItem={({ item, index }) => renderItemView(item, index)}
      renderSectionHeader={({ section }) => renderSectionHeader(section.section)}
    />
  </View>
)
