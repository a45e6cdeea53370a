import type { Module } from '../../core/module'

const messages: Module = { name: 'messages' }

export default messages
