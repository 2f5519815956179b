import { createServer } from 'vite'
import { isEveryInterface } from './listen'
import { host, port, startForPeople } from './startForPeople'

// Without a host the socket for hot reloads listens on every interface.
const socketHost = isEveryInterface(host) ? undefined : (host ?? 'localhost')

// One origin for the app and the operator, as in the built app.
const vite = await createServer({
  mode: 'operator',
  appType: 'mpa',
  server: { middlewareMode: true, ws: { port: port + 2, host: socketHost } },
})
await startForPeople(vite.middlewares)
