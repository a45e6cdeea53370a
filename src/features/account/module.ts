import type { Module } from '../../core/module'

const account: Module = { name: 'account' }

export default account
