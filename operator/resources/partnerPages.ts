/** A page that any partner might show; it only says where the player has got to. */
export function partnerPage(title: string): string {
  return page(title, '<p>Questa pagina appartiene a un partner.</p>')
}

/**
 * Joins the parts into one document. `script` lands in the same script element as `show`, after
 * it, and may call it. `show` appends to the first `ol`, so content whose script calls it must
 * bring one.
 */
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
