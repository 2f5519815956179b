/*
 * Turns a request path into an answer with the bytes of a file under one folder. The path is
 * resolved and checked against the folder before anything is read; the extension then picks the
 * content type, and the name decides how long a browser may keep the file. Undefined leaves it to
 * the caller what to answer instead.
 */
import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { extname, join, resolve, sep } from 'node:path'
import { Answer } from './answers'

const CONTENT_TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ts': 'video/mp2t',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.xml': 'application/xml; charset=utf-8',
}

/** Names that the build gives by content, and that therefore never change. */
const HASHED_NAME = /^\/assets\/.*-[\w-]{8}\.\w+$/

/** Answers a file of the folder; undefined when there is none. */
export async function fileAnswer(folder: string, path: string): Promise<Answer | undefined> {
  const root = resolve(folder)
  const file = resolve(join(root, path.endsWith('/') ? `${path}index.html` : path))
  // A path such as "/../notes.txt" resolves to a place outside the folder and ends here. The
  // separator matters: without it, a folder "/srv/app" would also let "/srv/app-old/x" pass.
  if (!file.startsWith(root + sep)) return undefined

  const body = await readFile(file).catch(() => undefined) // no such file, or a folder
  // An empty file still gives a Buffer, which is truthy, so it is answered with 200 and no
  // content.
  if (!body) return undefined
  return new Answer(200, CONTENT_TYPES[extname(file)] ?? 'application/octet-stream', body, {
    etag: `"${createHash('sha1').update(body).digest('base64url')}"`,
    'cache-control': HASHED_NAME.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
  })
}
