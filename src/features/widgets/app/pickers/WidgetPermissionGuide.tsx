/*
 * Explains a phone permission in a sheet and keeps that sheet in step with the phone's settings.
 * The hook checks the permission at once and whenever the app becomes active, opens the sheet if
 * it is missing and closes it once it is granted. The flag isAtSettings is shared with useSetUp,
 * which must know that the user left on purpose.
 */
import { type RefObject, useEffect } from 'react'
import { AppState, View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { VerticalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { CircleCheck } from '../../../../ui/icons'
import { openSheet } from '../../../../ui/lists/openSheet'
import { MainButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { PermissionManager } from '../../../../ui/permissions/PermissionManager'
import { fillText } from '../../../../ui/text/fillText'
import { QXText } from '../../../../ui/text/QXText'

/** How to let the app start in the background, with pictures of what to look for in the phone's settings. */
export function WidgetPermissionGuide() {
  const styles = guideStyles.use()
  return (
    <View style={styles.guide}>
      <QXText role="row" style={styles.bold}>
        {I18n.t('WIDGET_COMPLETEED_FULL_FUNCTION_FOLLOW')}
      </QXText>
      <QXText role="row">
        {fillText(I18n.t('PERFECT_STEP_ONE_CLICK'), {
          settings: (
            <QXText role="row" style={styles.link}>
              {I18n.t('GO_PERFECT_PERMISSION')}
            </QXText>
          ),
        })}
      </QXText>
      <View style={styles.entry}>
        <Group>
          <Row name={I18n.t('PERMISSION_MANAGER')} />
        </Group>
      </View>
      <QXText role="row">{I18n.t('PERFECT_STEP_TWO')}</QXText>
      <View style={styles.entry}>
        <Group>
          <Row
            name={I18n.t('BACKGROUND_START')}
            description={I18n.t('ALLOW_BACKGROUND_START')}
            control={<CircleCheck color={styles.link.color as string} />}
          />
        </Group>
      </View>
      <QXText role="row">{I18n.t('PERFECT_STEP_THREE')}</QXText>
    </View>
  )
}

/** Shows the guide as long as the phone wouldn't let a touch on the widget start the app. */
export function usePermissionGuide(isNeeded: boolean, isAtSettings: RefObject<boolean>): void {
  useEffect(() => {
    if (!isNeeded) return
    // Set exactly while the sheet is open, so it also tells a check whether there is one already.
    let close: (() => void) | undefined
    const check = async () => {
      const isAllowed = await PermissionManager.judgeBackgroundStartPermission().catch(() => true) // not known on this phone
      // Once allowed, an open sheet closes. If it is still not allowed and the sheet is open,
      // nothing happens, so that coming back from the settings doesn't stack a second one.
      if (isAllowed || close) return isAllowed ? close?.() : undefined
      const goOn = () => {
        // Must be set before the jump: when the app goes to the background, useSetUp gives the
        // widget up unless this flag is set. It clears the flag when the app is active again.
        isAtSettings.current = true
        PermissionManager.jumpToSystemAppSetting()
      }
      // Forgetting the closer lets the next check open the sheet again if the user has closed it
      // without granting the permission.
      openSheet({ title: I18n.t('PERFECT_PERMISSION'), onClosed: () => (close = undefined) }, (end) => {
        close = end
        return (
          <>
            <WidgetPermissionGuide />
            <MainButton name={I18n.t('GO_PERFECT_PERMISSION')} onPress={goOn} />
          </>
        )
      })
    }
    // The listener reports only later changes, so the state at the start needs a check of its own.
    void check()
    const listening = AppState.addEventListener('change', (state) => void (state === 'active' && check()))
    // Leaving the page, or isNeeded turning false, takes the sheet away along with the listener.
    return () => {
      listening.remove()
      close?.()
    }
  }, [isNeeded, isAtSettings])
}

const guideStyles = createStyles((colors) => ({
  guide: { gap: VerticalSize(20) },
  bold: { fontWeight: '600' },
  link: { color: colors.highLightTextColor },
  entry: { borderWidth: 1, borderColor: colors.separatorColor, borderRadius: 16, overflow: 'hidden' },
}))
