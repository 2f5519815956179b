import { createHash } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
import { buildRemoteModule } from './buildRemoteModule'

const FOLDER = 'src/remoteModules/promo-manager/dist'

// The file belongs under "static/modules/promo-manager/" of the resource host. The app runs it only
// when the operator's configuration names this digest.
const code = await buildRemoteModule('promo-manager')
mkdirSync(FOLDER, { recursive: true })
writeFileSync(`${FOLDER}/index.js`, code)
const digest = createHash('sha256').update(code).digest('base64')
console.log(`
The app:                dist
The promotion manager:  ${FOLDER}/index.js
Its digest:             sha256-${digest}
`)
