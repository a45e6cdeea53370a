/** Who lives in the demo home. The panel names it, so nothing else may come with it. */
export const demoAccount = { email: 'demo@orvane.test', password: 'welcome-home' }
