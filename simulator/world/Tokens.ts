import { createHash, randomBytes } from 'node:crypto'
import type { Account } from './types'

/** Access token or refresh token. */
type Kind = 'at' | 'rt'
/** A token begins with so many random characters. */
const nonceLength = 16

/** Computes a token from its random beginning and its account. */
const createToken = (kind: Kind, nonce: string, { apikey }: Account): string =>
  nonce + createHash('sha256').update(`${kind} ${nonce} ${apikey}`).digest('hex').slice(0, 24)

/**
 * Creates and checks tokens. Each is computed from its account, so that phones stay signed in when the simulator
 * restarts.
 */
export class Tokens {
  private readonly ended = new Set<string>()
  /** The valid tokens of accounts after `endAll`. Older ones are refused. */
  private readonly newTokens = new Map<string, Set<string>>()
  constructor(private readonly accounts: readonly Account[]) {}

  create(account: Account): { at: string; rt: string } {
    const make = (kind: Kind) => {
      const token = createToken(kind, randomBytes(nonceLength / 2).toString('hex'), account)
      this.newTokens.get(account.apikey)?.add(token)
      return token
    }
    return { at: make('at'), rt: make('rt') }
  }
  /** Finds the account of a valid token. */
  find(kind: Kind, token = ''): Account | undefined {
    if (this.ended.has(token)) return undefined
    const owner = this.accounts.find((account) => createToken(kind, token.slice(0, nonceLength), account) === token)
    const valid = owner && this.newTokens.get(owner.apikey)
    return valid && !valid.has(token) ? undefined : owner
  }
  /** Ends all tokens of a user, also those that renew others: every app has to sign in again. */
  endAll({ apikey }: Account): void {
    this.newTokens.set(apikey, new Set())
  }
  end(token: string): void {
    this.ended.add(token)
  }
}
