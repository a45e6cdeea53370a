import { action, observable } from 'mobx'
import type { Choice } from './options'

/** Which of the two a timer's fan follows: a speed, a breeze or neither. */
export class Selection {
  @observable accessor currentMode: Choice | ''

  constructor(first: Choice | '') {
    this.currentMode = first
  }
  @action setCurrentMode(value: Choice | ''): void {
    this.currentMode = value
  }
}
