/**
 * The promotion manager. The app mounts the default export and hands it one prop, `host`:
 * `host.http__Request(options)` answers with the body, `host.broadcast(channel, ...values)` speaks
 * on a named channel. This file imports nothing, because the app runs it from its checked text.
 */
export default {
  name: 'promo-manager',
  props: { host: { type: Object, required: true } },
  setup({ host }) {
    void loadPromotions(host).then((isLoaded) => {
      host.broadcast('config:emit:stateConfiguration', 'VIEW-PROMO-DATA', isLoaded)
    })
    return () => null
  },
}

async function loadPromotions(host) {
  try {
    const { configurations } = JSON.parse(localStorage.getItem('ZEVOConfiguration'))
    const address = configurations.promo_configuration_url.url_data.value
    await host.http__Request({ url: `${address}?_=${Date.now()}`, type: 'json' })
    return true
  } catch {
    return false // the loading sequence tells the player
  }
}
