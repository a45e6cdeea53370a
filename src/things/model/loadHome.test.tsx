/*
 * Checks that `takeHomes` goes by the order of the requests, not of the answers: request 1 is
 * answered after request 2, so its older name is ignored.
 */
import { runInAction } from 'mobx'
import { expect, it, onTestFinished } from 'vitest'
import { homeStore } from './HomeStore'
import { takeHomes } from './loadHome'

it('an answer that arrives after a newer one doesn’t replace the homes', () => {
  onTestFinished(() => runInAction(() => void (homeStore.homeList = [])))
  const answer = (name: string, asked: number) => ({ homes: [{ id: 'h', name, familyType: 1 }], chosen: 'h', asked })
  takeHomes(answer('new name', 2))
  takeHomes(answer('old name', 1))
  expect(homeStore.homeList.map(({ name }) => name)).toEqual(['new name'])
})
