import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Wheels } from '../../../ui/pickers/Wheels'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ScheduleIconList } from './kit/icons'
import { getNodeText, highestTarget, lowestTarget, type ScheduleNode } from './model'

declare module '../../../core/module' {
  interface Routes {
    AdjustScheduleScreen: {
      /** A new one without it. */
      node?: ScheduleNode
      /** Takes the edited node, and closes the page if it can. */
      onSave(node: ScheduleNode, navigation: ScreenNavigation): void
    }
  }
}

const two = (value: number): string => String(value).padStart(2, '0')
const count = (length: number, unit: string) => Array.from({ length }, (_, index) => `${two(index)} ${unit}`)
const targets = Array.from({ length: (highestTarget - lowestTarget) / 5 + 1 }, (_, row) => lowestTarget + 5 * row)
const newNode: ScheduleNode = { time: { hour: 7, minute: 0 }, temp: 210 }

/** When it shall be how warm, and what for. */
export default function AdjustScheduleScreen({ navigation, route }: ScreenProps<'AdjustScheduleScreen'>) {
  const { node = newNode, onSave } = route.params
  const styles = adjustStyles.use()
  const [iconId, setIconId] = useState(node.iconId ?? '')
  const [rows, setRows] = useState(() => [node.time.hour, node.time.minute, targets.indexOf(node.temp)])
  const [before] = useState(() => JSON.stringify([rows, iconId]))
  const latest = useRef(rows)
  const save = () => {
    const [hour = 0, minute = 0, row = 0] = latest.current
    onSave({ time: { hour, minute }, temp: targets[row] ?? node.temp, ...(iconId && { iconId }) }, navigation)
  }
  useHeader(navigation, I18n.t('SCREEN_SCHEDULE'), I18n.t('SAVE'), save, JSON.stringify([rows, iconId]) !== before)
  const turn = (column: number, row: number) => {
    latest.current = Object.assign([...latest.current], { [column]: row })
    setRows(latest.current)
  }
  return (
    <Page>
      <Group>
        <Wheels
          list={[
            count(24, I18n.t('HOUR_TEXT')),
            count(60, I18n.t('MINUTE')),
            targets.map((temp) => getNodeText({ ...node, temp })),
          ]}
          value={rows}
          isRound={[true, true, false]}
          onChange={turn}
        />
      </Group>
      <Group title={I18n.t('SCHEDULE_ICON')}>
        <View accessibilityRole="radiogroup" style={styles.icons}>
          {ScheduleIconList.map(({ id, source: Icon }) => {
            const isChosen = id === (iconId || '1')
            return (
              <QXTouchableOpacity
                key={id}
                accessibilityRole="radio"
                accessibilityLabel={`${I18n.t('SCHEDULE_ICON')} ${id}`}
                aria-checked={isChosen}
                timeOutInterval={-1}
                onPress={() => setIconId(id)}
                style={[styles.icon, isChosen && styles.chosen]}
              >
                <Icon
                  size={HorizontalSize(48)}
                  color={(isChosen ? styles.chosenColor : styles.color).color as string}
                />
              </QXTouchableOpacity>
            )
          })}
        </View>
      </Group>
    </Page>
  )
}

const adjustStyles = createStyles((colors) => ({
  icons: { flexDirection: 'row', flexWrap: 'wrap', padding: HorizontalSize(16) },
  icon: { width: '25%', height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: radius.field },
  chosen: { backgroundColor: colors.cardLitBackgroundColor },
  color: { color: colors.descColor },
  chosenColor: { color: colors.highLightTextColor },
}))
