/** A page that any partner might show; it only says where the player has got to. */
export function partnerPage(title: string): string {
  return page(title, '<p>Questa pagina appartiene a un partner.</p>')
}

/**
 * A framed page on a channel of the app. It learns the channel from its own address, reports
 * itself loaded and lists what it receives. With "?silent" it never reports itself.
 */
export const CHANNEL_PAGE = page(
  'Pagina incorporata',
  '<ol></ol>',
  `
  const query = new URLSearchParams(location.search)
  const send = (message) =>
    parent.postMessage({ channelMessage: query.get('channelMessage'), ...message }, '*')
  addEventListener('message', ({ data }) => show(data))
  if (!query.has('silent')) send({ type: 'LOADED' })`,
)

/** A partner's game, which talks to the app through the game wrapper. */
export const GAME_PAGE = page(
  'Gioco del partner',
  `<button data-send="getLoginData">Accedi</button>
   <button data-send="statusAudio" data-state="true">Audio acceso</button>
   <button data-send="statusAudio" data-state="false">Audio spento</button>
   <ol></ol>`,
  `
  const prefix = 'IFRAME_WRAPPER:APPtoWRAPPER:'
  const send = (message) => parent.postMessage(message, '*')
  addEventListener('message', ({ data }) => show(data))
  for (const button of document.querySelectorAll('button')) {
    const { send: type, state } = button.dataset
    button.onclick = () => send({ type: prefix + type, state: state && state === 'true' })
  }
  if (!new URLSearchParams(location.search).has('silent')) {
    send({ type: 'FRAME:REQUESTCONFIG' })
    send({ type: prefix + 'LOADED' })
    send({ type: prefix + 'READY' })
    send({ type: 'TRACKING-ADOBE', trackingType: 'page', trackingData: { page: 'gioco' } })
  }`,
)

export function page(title: string, content: string, script = ''): string {
  return `<!doctype html>
<html lang="it">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 24px; font: 16px/1.5 system-ui, sans-serif; color: #0b2545; }
  button { min-height: 44px; padding: 0 16px; font: inherit; }
  li { overflow-wrap: anywhere; }
</style>
<h1>${title}</h1>
${content}
<script>
  function show(message) {
    const line = document.createElement('li')
    line.textContent = JSON.stringify(message).slice(0, 500)
    document.querySelector('ol').append(line)
  }
${script}
</script>
</html>`
}
