/*
 * Shows the cards in a gallery with made-up contents. The callbacks that matter are passed through
 * `record`, which takes a callback's name and returns the function to call. `Scenes` is a
 * component of its own because its switch needs state; the other sections hold none here.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { type RecordCalls, Section } from '../gallery/Section'
import { Bell, Blinds, Clock, DoorOpen, Fan, Lamp, Moon, Plug, Sun } from '../icons'
import { AnimatedProgressBar } from '../spare/AnimatedProgressBar'
import { QXAddAndReduce } from './QXAddAndReduce'
import { QXAdderSubtractor } from '../spare/QXAdderSubtractor'
import { QXAutoSceneCard } from './QXAutoSceneCard'
import { QXManualSceneCard } from './QXManualSceneCard'
import { QXRecommandCard } from '../spare/QXRecommandCard'
import { QXSupportCard } from '../spare/QXSupportCard'

interface Props {
  record: RecordCalls
}

function Scenes({ record }: Props) {
  // Feeds `defaultSwitch` of the first automatic scene. The second has a fixed value, as its
  // switch is disabled.
  const [on, setOn] = useState(true)
  // Plays the part of a scene's owner that needs time to save. `QXAutoSceneCard` awaits the
  // returned promise and lets the switch keep its new state only on exactly true, so the last line
  // matters.
  const toggleScene = async (state: boolean) => {
    record('onStateChanged')(state)
    // Delays the answer by 400 ms, which makes the switch's waiting state visible to whoever tries
    // it.
    await new Promise((done) => setTimeout(done, 400))
    setOn(state)
    return true
  }
  // Six entries, two more than the automatic card draws: the second card shows four pictures and
  // “+2”. The first card takes just one of them, so both layouts can be seen.
  const actions = [Lamp, Plug, Blinds, Fan, Bell, Moon].map((icon) => ({ icon }))
  return (
    <>
      <Section title="QXManualSceneCard">
        <View style={{ flexDirection: 'row', gap: 12 }}>
          <QXManualSceneCard
            text="Good morning"
            bottomText="Home"
            leftIcon={Sun}
            onPress={record('onPress')}
            onIconPress={record('onIconPress')}
          />
          <QXManualSceneCard text="Everything off when we leave the house" onPress={record('onPress')} />
        </View>
      </Section>
      <Section title="QXAutoSceneCard">
        <QXAutoSceneCard
          text="Light the hall when somebody comes in"
          bottomText="Home"
          rightTopText="Local"
          getSources={() => [DoorOpen, Clock]}
          getDetails={() => actions.slice(0, 1)}
          defaultSwitch={on}
          onStateChanged={toggleScene}
          onPress={record('onPress')}
        />
        <QXAutoSceneCard
          text="Somebody else's"
          getSources={() => [Clock]}
          getDetails={() => actions}
          defaultSwitch
          disableSwitch
          onClickSwitch={record('onClickSwitch')}
        />
      </Section>
    </>
  )
}

/** The gallery's sections with cards. */
export const CardSections = ({ record }: Props) => (
  <>
    <Scenes record={record} />
    <Section title="QXRecommandCard">
      <QXRecommandCard title="Wake with the sun" subheading="Light that rises slowly" visitors="12,000" />
    </Section>
    <Section title="QXSupportCard">
      <QXSupportCard
        wrapStyle={{ marginHorizontal: 0 }}
        title="Works with"
        onPress={record('onPress')}
        onTmPress={record('onTmPress')}
      />
    </Section>
    <Section title="QXAddAndReduce and QXAdderSubtractor">
      <QXAddAndReduce defaultValue="0.3" />
      <QXAdderSubtractor defaultValue={8} getValue={record('getValue')} />
      <QXAdderSubtractor defaultValue={9} unit="s" getValue={record('getValue')} />
      <QXAdderSubtractor disable />
    </Section>
    <Section title="AnimatedProgressBar">
      <AnimatedProgressBar progress={40} />
    </Section>
  </>
)
