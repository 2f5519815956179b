/**
 * Builds the tutorial's configuration from one list of slides: a slide gets its number from its
 * place in the list when the module loads. `{hostResource}` has no dollar sign, so it stays in the
 * picture's address as literal text.
 */
const picture = (name: string) => `{hostResource}info/assets/img/tutorial/${name}.svg`

/**
 * The order here becomes `position`, counted from 0: 'piazza' is 0 and 'misura' 3. A `position`
 * written in a step would replace that number.
 */
const STEPS = [
  {
    title: 'Benvenuto in piazza',
    text: 'Ogni gioco è una casa: tocca la sua porta per compilare la schedina.',
    imgUrl: picture('piazza'),
    new: false,
    tracking: 'piazza',
  },
  {
    title: 'I numeri si accendono',
    text: 'Segui l’estrazione del 10eMarbo ogni cinque minuti: ogni finestra accesa è un numero uscito.',
    imgUrl: picture('estrazione'),
    new: true,
    tracking: 'estrazione',
  },
  {
    title: 'Hai vinto?',
    text: 'Inquadra il codice dello scontrino e scopri subito l’esito della giocata.',
    imgUrl: picture('scontrino'),
    new: false,
    tracking: 'scontrino',
  },
  {
    title: 'Gioca con misura',
    text: 'Imposta i limiti di spesa e di tempo sul tuo conto gioco. Il gioco è vietato ai minori di 18 anni.',
    imgUrl: picture('misura'),
    new: false,
    tracking: 'misura',
  },
]

/** What a new version of the app shows once. */
export const TUTORIAL_CONFIG = {
  trackId: 'TUTORIAL',
  tutorials: [
    {
      version: { min: 9, max: '9.9' },
      disabled: false,
      autoplay: { status: false, time: 5 },
      steps: STEPS.map((step, position) => ({ position, ...step })),
    },
  ],
}
