import { createHash, randomBytes } from 'node:crypto'
import type { Account } from './types'

type Kind = 'at' | 'rt'
const nonceLength = 16

const sign = (kind: Kind, nonce: string, { apikey }: Account): string =>
  nonce + createHash('sha256').update(`${kind} ${nonce} ${apikey}`).digest('hex').slice(0, 24)

/** A token tells by itself whose it is: phones stay signed in while the simulator starts anew. */
export class Tokens {
  private readonly ended = new Set<string>()
  constructor(private readonly accounts: readonly Account[]) {}

  create(account: Account): { at: string; rt: string } {
    const make = (kind: Kind) => sign(kind, randomBytes(nonceLength / 2).toString('hex'), account)
    return { at: make('at'), rt: make('rt') }
  }
  find(kind: Kind, token = ''): Account | undefined {
    if (this.ended.has(token)) return undefined
    return this.accounts.find((account) => sign(kind, token.slice(0, nonceLength), account) === token)
  }
  end(token: string): void {
    this.ended.add(token)
  }
}
