import { action, observable } from 'mobx'
import type { Choice } from './options'

/** What a timer sets for the fan: a speed, a breeze or neither. */
export class Selection {
  @observable accessor currentMode: Choice | ''

  constructor(first: Choice | '') {
    this.currentMode = first
  }
  @action setCurrentMode(value: Choice | ''): void {
    this.currentMode = value
  }
}
