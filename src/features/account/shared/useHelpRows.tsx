/*
 * Turns the entries that modules put in the `helpEntries` slot into rows for one help page. An
 * effect refreshes the page's entries when the page gains focus, and the render builds a row from
 * each matching entry. A press hands the page's navigation to the entry's `open`.
 */
import { type ReactElement, useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { useFocused } from '../../../core/navigation/useFocused'
import { getSlot } from '../../../core/registry'
import type { HelpEntry } from '../../../core/slots'
import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'
import { spoken } from '../../../ui/text/spoken'

/** The rows that other modules add to a help page. Call it in an observer. */
export function useHelpRows(page: HelpEntry['page'], navigation: ScreenNavigation): ReactElement[] {
  const styles = rowStyles.use()
  const isFocused = useFocused(navigation)
  useEffect(() => {
    // `refresh` is optional and isn't awaited, so the rows appear at once and a slow entry doesn't
    // hold up the next.
    if (isFocused) for (const entry of getSlot('helpEntries')) if (entry.page === page) void entry.refresh?.()
  }, [isFocused, page])
  return getSlot('helpEntries')
    .filter((entry) => entry.page === page)
    .map(({ icon, name, description, hasNews, open }) => {
      // An entry without `hasNews` counts as having none. The point is purely visual, so the label
      // below puts the news into words.
      const isNew = hasNews?.() ?? false
      return (
        <Row
          key={name}
          icon={icon}
          name={I18n.t(name)}
          description={I18n.t(description)}
          accessibilityLabel={isNew ? spoken(I18n.t(name), I18n.t('MESSAGE_NEW_MARK'), I18n.t(description)) : undefined}
          control={isNew && <View style={styles.point} />}
          onPress={() => void open(navigation)}
        />
      )
    })
}

const rowStyles = createStyles((colors) => ({
  point: { width: 8, height: 8, borderRadius: radius.round, backgroundColor: colors.errorTextColor },
}))
