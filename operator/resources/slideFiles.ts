/**
 * Builds two sets of slides, the news cards and the large wins, and wraps both in the same form.
 * Small helpers turn short names into addresses that begin with a placeholder, and slideFile()
 * puts the finished cards beside a title component. This runs while the module loads, so the arrow
 * functions must stand above the constants that call them.
 */
const picture = (name: string) => `{hostResource}info/assets/img/news/${name}.svg`
const infoPage = (page: string) => `{hostResource}info/pages/${page}.html`
/**
 * One object shared by cards of both sets, not a copy for each, so changing it at run time would
 * change them together. The cards that use it take their address from infoPage().
 */
const inApp = { data: 'internal' }

/** The cards of the news page. */
export const NEWS_SLIDES = slideFile('news', [
  {
    cardtext: 'Verifica vincite: come inquadrare lo scontrino',
    image: picture('scontrino'),
    trackingId: 'verifica-vincite',
    button: inApp,
    cardurl: infoPage('generiche/trova-codice'),
  },
  {
    cardtext: 'Trova la ricevitoria più vicina',
    image: picture('piazza'),
    trackingId: 'ricevitorie',
    button: { data: 'section' },
    cardurl: 'storeLocator',
  },
  {
    cardtext: 'Gioca con misura: i limiti del conto gioco',
    image: picture('vincita'),
    trackingId: 'gioco-responsabile',
    button: inApp,
    cardurl: infoPage('generiche/gioco-responsabile'),
  },
])

/** The latest large wins, shown on the home screen. */
export const TOP_WIN_SLIDES = slideFile('top-wins', [
  {
    cardtext: '10eMarbo a Torino, con 9 numeri su 9',
    image: picture('vincita'),
    winamount: '20.000,00 €',
    trackingId: '10emarbo',
    button: inApp,
    cardurl: infoPage('regolamenti/10emarbo'),
  },
  {
    cardtext: 'Marbo a Bari, un terno sulla ruota',
    image: picture('piazza'),
    winamount: '6.750,00 €',
    trackingId: 'marbo',
    button: inApp,
    cardurl: infoPage('regolamenti/marbo'),
  },
  {
    cardtext: 'Dorabella a Lecce, con 5 numeri',
    image: picture('vincita'),
    winamount: '125.000,00 €',
    trackingId: 'dorabella',
    button: inApp,
    cardurl: infoPage('regolamenti/dorabella'),
  },
  {
    cardtext: 'Sette fontane a Parma, tre importi uguali',
    image: picture('piazza'),
    winamount: '500.000,00 €',
    trackingId: 'scalfito',
    button: { data: 'scf' },
    cardurl: '{partnerOrigin}/scalfito/biglietti/giochi/11083',
  },
  {
    cardtext: 'Gran pavese dal telefono, a un tocco di distanza',
    image: picture('vincita'),
    winamount: '20.000,00 €',
    trackingId: 'scalfito-online',
    button: { data: 'scfonline' },
    cardurl: '{partnerOrigin}/scalfito/online/giochi/11080?mode=tryGame',
  },
])

/** The form that the app reads: the first component with an `id` carries the slides. */
function slideFile(id: string, items: Record<string, unknown>[]) {
  // The title component has no `id`, so a search for the first one that has an `id` passes over it
  // and finds the slides. This must remain a function declaration: the constants above call it
  // before this point is reached, which a const would not allow.
  return { components: [{ type: 'title' }, { id, data: { items } }] }
}
