import { View } from 'react-native'
import { Size } from '../../../core/look/measures'
import type { Thing } from '../../model/Thing'
import { type Drive, motions, motorOf } from './drive'
import { MotorButtons } from './MotorButtons'
import { moving, type MovingKind } from './moving'
import type { WizardPage } from './SetupWizard'

/** Draws the curtain or door that the motor moves, closed by `closed` percent. */
export const StepPicture = ({ kind, closed, size = 260 }: { kind: MovingKind; closed: number; size?: number }) => {
  const Picture = moving[kind]
  return (
    <View style={{ alignItems: 'center' }}>
      <Picture size={Size(size)} on closed={closed} />
    </View>
  )
}

/** The motor, and the commands by which it learns its end positions. */
interface Steps {
  thing: Thing
  drive: Drive
  kind: MovingKind
  /** Makes the motor run to one end, and then to the other. */
  start(): Promise<boolean>
  /** Called when the motor is at the first end. */
  stop(): Promise<boolean>
  /** Called when the motor is at the second end, and so has learned both. */
  finish?(): Promise<boolean>
}

/** The page on which each first setup begins. */
export const getFirstPage = (kind: MovingKind): WizardPage => ({
  title: 'INITIAL_SETTINGS',
  desc: 'FIRST_ADD_TIPS',
  button: 'START_NOW',
  picture: <StepPicture kind={kind} closed={60} size={320} />,
})

/** The pages on which a motor learns the end positions of its curtain. */
export function getLimitPages({ thing, drive, kind, start, stop, finish = stop }: Steps): WizardPage[] {
  const title = 'LIMIT_POSITIONS'
  return [
    getFirstPage(kind),
    {
      title,
      desc: 'SET_LIMIT_NOW',
      button: 'NEXT',
      send: start,
      picture: (
        <>
          <StepPicture kind={kind} closed={50} />
          <MotorButtons
            thing={thing}
            drive={drive}
            isSideways={kind === 'curtains'}
            // while it learns, each stop sets one of its ends, so these buttons can't be used
            disabled={motorOf(thing)?.isLearning ? motions : []}
          />
        </>
      ),
    },
    {
      title,
      desc: 'CALIBRATE_LIMIT_NOW',
      button: 'MOTOR_PAUSE',
      send: stop,
      isStop: true,
      picture: <StepPicture kind={kind} closed={100} size={320} />,
    },
    {
      title,
      desc: 'FINISH_SET_LIMIT',
      button: 'FINISH',
      send: finish,
      isStop: true,
      picture: <StepPicture kind={kind} closed={0} size={320} />,
    },
    { title, desc: 'FINISH_SET_LIMIT_LOADING', picture: <StepPicture kind={kind} closed={40} size={320} /> },
  ]
}
