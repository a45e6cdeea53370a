/*
 * Edits one time of a schedule on three wheels and a grid of pictures. The draft holds wheel rows,
 * not values: they are worked out from the node when the page opens and turned back into a time
 * and a temperature on saving. The page stores nothing itself; the edited node goes to `onSave`
 * together with the navigation, and deleting likewise goes through `onDelete`. Without a node in
 * the route it starts from `newNode`.
 */
import { useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { litTile } from '../../../core/look/surfaces'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useEdits } from '../../../things/changes/Draft'
import { findNearest } from '../../../things/kits/pickers/openWheels'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Wheels } from '../../../ui/pickers/Wheels'
import { LtrView } from '../../../ui/small/LtrView'
import { nameIcon } from '../../../ui/small/nameIcon'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { hours, minutes, readTarget } from '../programs/openPointPicker'
import { defaultIconId, ScheduleIconList } from './kit/icons'
import { getNodeText, highestTarget, lowestTarget, type ScheduleNode } from './model'

declare module '../../../core/module' {
  interface Routes {
    AdjustScheduleScreen: {
      /** Missing for a new one. */
      node?: ScheduleNode
      /** Takes the edited node, and closes the page if it can. */
      onSave(node: ScheduleNode, navigation: ScreenNavigation): void
      /** Deletes the time, and closes the page. Missing for a new one. */
      onDelete?(navigation: ScreenNavigation): void
    }
  }
}

/**
 * The temperatures of the third wheel, in steps of 5; the `+ 1` includes both ends. Limits of 100
 * and 120 would give 5 rows: 100, 105, 110, 115 and 120.
 */
const targets = Array.from({ length: (highestTarget - lowestTarget) / 5 + 1 }, (_, row) => lowestTarget + 5 * row)
const newNode: ScheduleNode = { time: { hour: 7, minute: 0 }, temp: 210 }

/** Edits one time of a valve's schedule: start, temperature and picture. */
export default function AdjustScheduleScreen({ navigation, route }: ScreenProps<'AdjustScheduleScreen'>) {
  const { node = newNode, onSave, onDelete } = route.params
  const styles = adjustStyles.use()
  // Hour and minute serve directly as row numbers, so their wheels must start at 0 and go up by
  // one. The temperature needs a search instead, as it may lie between two rows.
  const { value, isChanged, edit } = useEdits(() => ({
    iconId: node.iconId ?? defaultIconId,
    rows: [node.time.hour, node.time.minute, findNearest(targets, node.temp)],
  }))
  const { iconId, rows } = value
  // Holds the newest rows outside the render. Two wheels turned before the next render would
  // otherwise both start from the same old `rows`, and the second would undo the first.
  const latest = useRef(rows)
  const save = () => {
    const [hour = 0, minute = 0, row = 0] = latest.current
    // A node that had no picture stays without one while the default is chosen, so saving doesn't
    // add an `iconId` nobody picked. A node that had one keeps the field, even if it is now the
    // default.
    const hasIcon = node.iconId || iconId !== defaultIconId
    onSave(
      { time: { hour, minute }, temp: readTarget(targets, row, node.temp), ...(hasIcon && { iconId }) },
      navigation,
    )
  }
  const turnWheel = (column: number, row: number) => {
    // Copies the rows before replacing one, so the array already given to the draft isn't changed:
    // with `[7, 0, 20]`, turning column 1 to 30 gives a new `[7, 30, 20]`.
    latest.current = Object.assign([...latest.current], { [column]: row })
    edit({ rows: latest.current })
  }
  // `canSave` looks at the route's own node, since `node` has a fallback and is never missing. It
  // is true for a new time, even when nothing was changed.
  return (
    <Page
      {...{ navigation, draft: { isChanged, canSave: !route.params.node, save } }}
      title={I18n.t('SCREEN_SCHEDULE')}
      bottom={onDelete && <DangerButton name={I18n.t('DELETE')} onPress={() => onDelete(navigation)} />}
    >
      <Group>
        <LtrView>
          <Wheels
            list={[hours, minutes, targets.map((temp) => getNodeText({ ...node, temp }))]}
            value={rows}
            isRound={[true, true, false]}
            names={[I18n.t('HOURS'), I18n.t('MINUTES'), I18n.t('Temperature')]}
            onChange={turnWheel}
          />
        </LtrView>
      </Group>
      <Group title={I18n.t('SCHEDULE_ICON')}>
        <View accessibilityRole="radiogroup" style={styles.icons}>
          {ScheduleIconList.map(({ id, source: Icon }) => {
            const isChosen = id === iconId
            return (
              <QXTouchableOpacity
                key={id}
                accessibilityRole="radio"
                accessibilityLabel={nameIcon(Icon)}
                aria-checked={isChosen}
                timeOutInterval={-1}
                onPress={() => edit({ iconId: id })}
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
  chosen: litTile(colors),
  color: { color: colors.descColor },
  chosenColor: { color: colors.highLightTextColor },
}))
