import type { Module } from '../../core/module'

const pairing: Module = { name: 'pairing' }

export default pairing
