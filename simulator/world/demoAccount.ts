/** The owner of the demo home. The panel imports this file, so it must import nothing. */
export const demoAccount = { email: 'demo@orvane.test', password: 'welcome-home' }
