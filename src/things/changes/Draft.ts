import { computed, observableRef, runInAction, toJS } from 'mobx'
import { useState } from 'react'
import { awaitChange } from './awaitChange'
import { isSame, mergeEdits } from './mergeEdits'
import type { Stored } from './stored'
import { useFresh } from './useFresh'

/**
 * A record while the user edits it on a page. Only what the user has changed is saved; all else follows the newest record,
 * which other phones may change meanwhile.
 */
export class Draft<T extends object | undefined> {
  /** The record before the user's edits, and with them. */
  @observableRef private accessor opened: T
  @observableRef private accessor mine: T

  constructor(private readonly source: Stored<T>) {
    this.opened = toJS(source.getKnown())
    this.mine = this.opened
  }
  /** The newest record with the user's edits; undefined until the record is known. */
  @computed get value(): T {
    return this.applyEdits(this.source.getKnown())
  }
  @computed get isChanged(): boolean {
    return !isSame(this.value, toJS(this.source.getKnown()))
  }
  /** Whether the record is new, so that it can be saved without an edit. */
  get canSave(): boolean {
    return Boolean(this.source.isNew?.())
  }
  /** The user's edits on top of the newest record. */
  private applyEdits(fresh: T): T {
    if (!this.opened || !this.mine || !fresh) return toJS(fresh ?? this.mine)
    const { merge, records } = this.source
    return merge
      ? merge(this.opened, this.mine, toJS(fresh))
      : (mergeEdits(this.opened, this.mine, fresh, records) as T)
  }

  /** Changes some fields of the record. A list is replaced as a whole. */
  edit(part: Partial<NonNullable<T>>): void {
    const value = this.value
    if (!value) return
    const fresh = toJS(this.source.getKnown())
    const next = Array.isArray(value) ? part : { ...value, ...part }
    runInAction(() => {
      this.opened = fresh ?? this.opened
      this.mine = next as T
    })
  }
  /**
   * Saves the edits. True if that has worked while the page was waiting for it. After a failure the user is told, and the edits
   * stay.
   */
  save(): Promise<boolean> {
    return awaitChange(this.write())
  }
  private async write(): Promise<boolean> {
    const { mine } = this
    const isDone = await this.source.change((fresh) => this.applyEdits(fresh) as NonNullable<T>)
    if (isDone && mine === this.mine)
      runInAction(() => {
        this.opened = toJS(this.source.getKnown())
        this.mine = this.opened
      })
    return isDone
  }
}

/** The draft of a page, which is an observer. It lasts as long as the page does, and follows other phones until it is touched. */
export function useDraft<T extends object | undefined>(open: () => Stored<T>): Draft<T> {
  const [{ draft, follow }] = useState(() => {
    const source = open()
    const draft = new Draft(source)
    let isFirst = true
    const ask = () => {
      if (isFirst || !draft.isChanged) void source.refresh?.().catch(() => undefined)
      isFirst = false
    }
    return { draft, follow: source.refresh && ask }
  })
  useFresh(follow)
  return draft
}

/** A simple draft for a page that writes nothing, but returns the edited value to the page before. */
export function useEdits<T extends object>(open: () => T) {
  const [opened] = useState(open)
  const [value, change] = useState(opened)
  return {
    value,
    isChanged: !isSame(value, opened),
    edit: (part: Partial<T>): void => change((latest) => ({ ...latest, ...part })),
  }
}
