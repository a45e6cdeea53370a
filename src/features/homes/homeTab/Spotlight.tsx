import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import { settingStore } from '../../../core/session/SettingStore'
import { laterView } from '../../../ui/later'

/** Which of its two hints the guide shows, and whether it has ended since the app started: then other hints wait. */
export const guide = observable({ isAtRooms: false, isJustOver: false })

/** Whether the guide is shown. It waits while the user is asked for permission to send notices. */
const isShown = (): boolean => !settingStore.showHomeGuide5_0 && !settingStore.permissionOfNotication

/** Highlights its content while the guide explains it. The content can be used meanwhile. */
export const Spotlight = observer(function Spotlight({ on, children }: { on: 'home' | 'rooms'; children: ReactNode }) {
  const styles = spotStyles.use()
  const isLit = isShown() && guide.isAtRooms === (on === 'rooms')
  return (
    <View style={styles.around}>
      {children}
      {isLit && <View style={styles.lit} />}
    </View>
  )
})

const Steps = laterView(async () => (await import('./HomePageGuide')).HomePageGuide)

/** Two hints for a user who sees the home tab for the first time. */
export const HomeGuide = observer(function HomeGuide() {
  return isShown() ? <Steps /> : null
})

const spotStyles = createStyles((colors) => ({
  around: { flexShrink: 1, minWidth: 0 },
  lit: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    borderWidth: 2,
    borderRadius: radius.field,
    borderColor: colors.highLightTextColor,
    backgroundColor: colors.indicatorMaskColor,
    pointerEvents: 'none',
  },
}))
