import { createServer } from 'vite'
import { port, startForPeople } from './startForPeople'

// One origin for the app and the operator, as in the built app.
const vite = await createServer({
  mode: 'operator',
  appType: 'mpa',
  server: { middlewareMode: true, hmr: { port: port + 2 } },
})
await startForPeople(vite.middlewares)
