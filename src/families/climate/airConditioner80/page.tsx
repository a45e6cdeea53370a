/*
 * Draws the detail page of an air conditioner that numbers its modes and fan speeds from 1.
 * Reported values come from the protocol object, which also builds the params for modes, speeds
 * and target steps. The target moves in whole degrees, so the ring works in degrees directly.
 * Positions in the tables of modes, colours and speeds stand for the device's numbers, so
 * reordering a table changes what is sent or shown.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Thing } from '../../../things/model/Thing'
import { Droplets, Lock, RefreshCcwDot, Snowflake, Sun, Waves, Wind } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { GearRow } from '../appliance/GearRow'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { WhileOn } from '../../../things/detail/WhileOn'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { type Measure, Surroundings } from '../../../things/kits/appliance/Surroundings'
import { TargetWheel } from '../../../things/kits/target/TargetWheel'
import { useTarget } from '../../../things/kits/target/useTarget'
import { workColors } from '../../../things/kits/target/workColors'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { writePower } from '../../../things/kits/appliance/writePower'
import { AIR_CONDITIONER_PROTOCOL, DRY, highestTarget, lowestTarget, VENTILATE } from './protocol'

/** The modes, in the order of their numbers from 1. */
const modes = [
  { name: 'AIR_MODE_AUTO', icon: RefreshCcwDot },
  { name: 'AIR_MODE_COOL', icon: Snowflake },
  { name: 'AIR_MODE_FAN', icon: Wind },
  { name: 'AIR_MODE_DRY', icon: Droplets },
  { name: 'AIR_MODE_HEAT', icon: Sun },
] as const satisfies { name: TextKey; icon: typeof Sun }[]
/**
 * The position gives the number sent: low is 1, high is 3 and automatic is 4.
 */
const speeds: { name: TextKey; icon?: typeof Sun }[] = [
  { name: 'GEAR_LOW' },
  { name: 'GEAR_MIDDLE' },
  { name: 'GEAR_HIGH' },
  { name: 'AIR_MODE_AUTO', icon: RefreshCcwDot },
]
/** The colour of each mode, in the same order; the others have none. */
const colors = [undefined, workColors.cool, undefined, workColors.dry, workColors.heat]

interface Props {
  thing: Thing
  protocol: AIR_CONDITIONER_PROTOCOL
}

/** Shows child lock and swinging air flow, which are changed on the device or on its settings page. */
const Marks = observer(function Marks({ protocol }: Pick<Props, 'protocol'>) {
  const styles = markStyles.use()
  // Only an exact 1 counts as on, so a mark is left out both for 0 and while nothing is reported.
  const marks = [
    { isOn: protocol.lock === 1, icon: Lock, name: 'CHILD_LOCK' },
    { isOn: protocol.wind === 1, icon: Waves, name: 'AIR_CONDITION_SWING' },
  ] as const
  // The line is drawn even without marks; its minimum height then keeps the space, so the content
  // below doesn't jump when a mark appears.
  return (
    <View style={styles.line}>
      {marks
        .filter(({ isOn }) => isOn)
        .map(({ icon: Icon, name }) => (
          <View key={name} style={styles.mark}>
            <Icon size={HorizontalSize(32)} color={styles.icon.color as string} />
            <QXText role="note">{I18n.t(name)}</QXText>
          </View>
        ))}
    </View>
  )
})

/** The mode and the fan speed. */
const Choices = observer(function Choices({ thing, protocol }: Props) {
  // Modes and speeds share one waiting key. A mode waits under its text name and a speed as
  // "speed" plus its number, so "speed2" is read back as 2. The prefix also keeps automatic speed
  // apart from automatic mode, which have the same text name.
  const { waiting, send } = useTileCommand<string>(thing)
  const { mode, speed } = protocol
  // In modes 3 and 4 no gear is marked, and choosing one shows a notice instead of sending a
  // command.
  const isSpeedFixed = mode === VENTILATE || mode === DRY
  return (
    <>
      <ModeTiles
        label={I18n.t('MODEL')}
        tiles={modes.map(({ name, icon }, index) => ({
          name: I18n.t(name),
          icon,
          isOn: mode === index + 1,
          busy: waiting === name,
          // The second tile, cooling, has index 1 and sends mode 2. A press on the mode that is
          // still waiting is ignored.
          onPress: () => name !== waiting && void send(name, protocol.protocolSelectMode(index + 1)),
        }))}
      />
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={speeds.map(({ name, icon }, index) => ({ name: I18n.t(name), icon, value: index + 1 }))}
        value={isSpeedFixed ? undefined : speed}
        waiting={waiting?.startsWith('speed') ? Number(waiting.slice(5)) : undefined}
        isResting={isSpeedFixed}
        onChoose={(next) =>
          isSpeedFixed
            ? toast('WIND_SPEED_CAN_NOT_CONTROL')
            : void send(`speed${next}`, protocol.protocolSelectSpeed(next))
        }
      />
    </>
  )
})

/**
 * The step buttons take only the number from the protocol's clamped params: from 30 plus gives 30
 * again, and from 16 minus gives 16. The target object then does the sending, so steps and drags
 * share one path.
 */
export default detailScreen(AIR_CONDITIONER_PROTOCOL, function AirConditioning({ thing, navigation, protocol }) {
  const target = useTarget(thing, {
    lowest: lowestTarget,
    highest: highestTarget,
    getReported: () => protocol.setTemp,
    // Rounded because the ring steps in whole degrees: a room at 25.4 gives 25. An unreported
    // temperature stays undefined.
    getStart: () => protocol.temp && Math.round(protocol.temp),
    toParams: (setTemp) => ({ setTemp }),
  })
  const isOn = protocol.isOn()
  // Numbers start at 1 and the array at 0, so mode 2 reads `colors[1]`, the cooling colour. A mode
  // of 0 or undefined gets no colour.
  const color = protocol.mode ? colors[protocol.mode - 1] : undefined
  // The dashes replace only undefined, so a reported 0 is still shown as 0.
  const { temp = '--', hum = '--', hasFault } = protocol
  const styles = markStyles.use()
  // A fault takes the place of the power reading here, and its explanation appears in a separate
  // line further down. The controls remain usable.
  const status: Measure = hasFault
    ? { name: I18n.t('CURRENT_STATUS'), value: I18n.t('AIR_CONDITIONER_FAULTY'), color: styles.fault.color as string }
    : { name: I18n.t('CURRENT_STATUS'), value: writePower(protocol) }
  return (
    <DetailPage
      isOn={isOn}
      glow={color ?? null}
      top={
        <Surroundings
          measures={[
            status,
            { name: I18n.t('CURRENT_TEMP'), value: String(temp), unit: '℃' },
            { name: I18n.t('CURRENT_HUMID'), value: String(hum), unit: '%' },
          ]}
        />
      }
      hero={
        <TargetWheel
          value={String(target.shown ?? '--')}
          isOn={isOn}
          color={color}
          ring={{ min: lowestTarget, max: highestTarget, step: 1, value: target.from }}
          onDrag={target.show}
          onRelease={target.set}
          onCancel={target.cancel}
          onLess={() => target.step((from) => protocol.protocolSubSetTemp(from).setTemp)}
          onMore={() => target.step((from) => protocol.protocolAddSetTemp(from).setTemp)}
          power={powerPicture(thing)}
        />
      }
      note={<Marks protocol={protocol} />}
      bar={[powerEntry(thing), ...getTimerEntries(navigation, thing)]}
    >
      {hasFault && <FaultLine text={I18n.t('AIR_CONDITIONER_FAULT')} />}
      <WhileOn isOn={isOn} isEmpty>
        <Choices {...{ thing, protocol }} />
      </WhileOn>
    </DetailPage>
  )
})

/**
 * The colours come from the current scheme. `icon` and `fault` hold only a colour, which is read
 * out and passed on as a prop.
 */
const markStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', gap: HorizontalSize(36), minHeight: HorizontalSize(40) },
  mark: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(10) },
  icon: { color: colors.descColor },
  fault: { color: colors.tipsTextColor },
}))
