import { request, send } from '../../../connectivity/http/request'

/** A campaign as the service describes it. Pictures are paths on the content service. */
export interface Campaign {
  title?: string
  picture?: string
  steps?: string[]
  advertisement?: string
  ways?: { title: string; link?: string }[]
  rules?: string[]
}
/** Whether the user takes part in the campaign. */
export interface Participation {
  isParticipate?: boolean
  /** Named once it has been earned. */
  reward?: string
}

const activities = request<{ id: string }, Campaign>({ method: 'GET', path: 'ACTIVITIES' })
const state = request<object, Participation>({ method: 'GET', path: 'THIRDPARTY_ACTIVITY' })
const reward = request<object, Participation>({ method: 'POST', path: 'THIRDPARTY_ACTIVITY' })

export const getActivities = (id: string) => send(activities, { id })
/** Reads whether the user takes part, and the reward. */
export const thirdpartyActivity = () => send(state, {})
/** Lets the user take part, and returns the reward. */
export const thirdpartyActivityGetReward = () => send(reward, {})
