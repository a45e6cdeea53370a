/*
 * Builds the header of a module's page: the translated name with a question mark beside it, and an
 * optional button on the right. The hook hands these to the navigator as options in a layout
 * effect, and the button's handler goes through a ref. So a page may pass a new `button` object on
 * each render without the header being set again.
 */
import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CustomHeaderRightImage } from '../../../ui/headers/parts'
import { headerOptionsWithRightComponent } from '../../../ui/headers/QXHeader'
import { QXHeaderStyles } from '../../../ui/headers/QXHeaderStyles'
import { CircleQuestionMark } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import type { Picture } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { introductions, type ModuleType } from './introductions'

function CustomHeaderTitle({ centerText, onPressIcon }: { centerText: string; onPressIcon(): void }) {
  const styles = titleStyles.use()
  const { headerTitleStyle } = QXHeaderStyles.use()
  return (
    <View style={styles.title}>
      <QXText accessibilityRole="header" level={1} numberOfLines={1} style={headerTitleStyle}>
        {centerText}
      </QXText>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('SMART_CENTER_ABOUT', { name: centerText })}
        hitSlop={8}
        onPress={onPressIcon}
        style={styles.press}
      >
        <CircleQuestionMark size={HorizontalSize(34)} color={styles.icon.color} />
      </QXTouchableOpacity>
    </View>
  )
}

/**
 * `source` and `label` are compared by value to decide whether the header is set anew; a new
 * `onPress` alone doesn't cause that.
 */
interface RightButton {
  source: Picture
  label: string
  onPress(): void
}

/** Sets the header of a module's page. A question mark after the name opens the module's introduction. */
export function useModuleHeader(navigation: ScreenNavigation, moduleType: ModuleType, button?: RightButton): void {
  const title = I18n.t(introductions[moduleType].headerTitle)
  // Taken out of `button` because an object literal from the caller would differ on each render
  // and rerun the effect below.
  const { source, label } = button ?? {}
  const latest = useRef(button)
  // Runs after every render, so a press calls the newest handler with its current state. `void`
  // matters: React would take a returned button for a cleanup function.
  useLayoutEffect(() => void (latest.current = button))
  useLayoutEffect(() => {
    navigation.setOptions({
      ...headerOptionsWithRightComponent({
        centerText: title,
        rightComponent: source && (
          <CustomHeaderRightImage
            source={source}
            accessibilityLabel={label!}
            onPress={() => latest.current?.onPress()}
          />
        ),
      }),
      // Has to stay after the spread, so that it wins over a `headerTitle` from there.
      headerTitle: () => (
        <CustomHeaderTitle
          centerText={title}
          onPressIcon={() => navigation.navigate('ModuleIntroScreen', { moduleType })}
        />
      ),
      gestureEnabled: true, // an editor on the same page may have turned it off
    })
  }, [navigation, title, moduleType, source, label])
}

/**
 * A long name shrinks and is cut to one line, leaving room for the question mark.
 */
const titleStyles = createStyles((colors) => ({
  title: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  press: { width: 36, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.descColor },
}))
