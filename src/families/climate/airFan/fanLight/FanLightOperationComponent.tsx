/*
 * Lists the choices for lamp and fan in a timer as two groups of rows, with the present one
 * picked. The choices are worked out from the operation's `switches` on each drawing. A press
 * changes the operation itself and then asks for a new drawing.
 */
import { I18n } from '../../../../core/texts/I18n'
import { useRedraw } from '../../../../things/kits/useRedraw'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { fan, findWord, gearNames, gears, lamp, readFan } from './gears'
import type { FanLightTimer } from './timers'

interface Choice {
  name: string
  isChosen: boolean
  choose(operation: FanLightTimer): void
}

function getLampChoices({ switches }: FanLightTimer): Choice[] {
  const word = findWord(switches, lamp)
  // With `true`, `turnLightOff` removes the lamp from the timer instead of switching it off.
  return [
    { name: I18n.t('KEEP'), isChosen: !word, choose: (operation) => operation.turnLightOff(operation, true) },
    { name: I18n.t('ON'), isChosen: word === 'on', choose: (operation) => operation.turnLightOn(operation) },
    { name: I18n.t('OFF'), isChosen: word === 'off', choose: (operation) => operation.turnLightOff(operation) },
  ]
}

/**
 * The operation's method for each gear, so that the rows can be built from `gears`.
 */
const turns = { low: 'turnFanToLow', middle: 'turnFanToMiddle', high: 'turnFanToHigh' } as const
function getFanChoices({ switches }: FanLightTimer): Choice[] {
  const state = readFan(switches)
  // The fan is turned on, but its channels fit no gear. Without this case "Keep" would look
  // picked, although the timer does start the fan.
  const hasOtherSpeed = !state && findWord(switches, fan) === 'on' // stored by another client
  return [
    {
      name: I18n.t('KEEP'),
      isChosen: !state && !hasOtherSpeed,
      // Takes the fan out of the timer; `turnOffFan` below stores an "off" for it.
      choose: (operation) => operation.turnOffFanSwitch(operation),
    },
    ...(hasOtherSpeed ? [{ name: I18n.t('ON'), isChosen: true, choose: () => undefined }] : []),
    { name: I18n.t('OFF'), isChosen: state === 'off', choose: (operation) => operation.turnOffFan(operation) },
    ...gears.map((gear) => ({
      name: I18n.t(gearNames[gear]),
      isChosen: state === gear,
      choose: (operation: FanLightTimer) => operation[turns[gear]](operation),
    })),
  ]
}

/** Edits what a timer does with the light and with the fan. */
export function FanLightOperationComponent({ operation }: { operation: FanLightTimer }) {
  const redraw = useRedraw()
  const parts = [
    { title: I18n.t('fan_light'), choices: getLampChoices(operation) },
    { title: I18n.t('FAN'), choices: getFanChoices(operation) },
  ]
  return parts.map(({ title, choices }) => (
    <Group key={title} title={title}>
      {choices.map(({ name, isChosen, choose }) => (
        <Row
          key={name}
          name={name}
          accessibilityLabel={`${title}, ${name}`}
          picked={isChosen}
          onPress={() => {
            // The operation is changed in place, which React doesn't notice, hence the redraw
            // after it.
            choose(operation)
            redraw()
          }}
        />
      ))}
    </Group>
  ))
}
