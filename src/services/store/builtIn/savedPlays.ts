/*
 * Lays out the cart and favourites screens as plain data: a title bar first, then the component
 * that shows the saved plays. Both hand that component the same suggestions through its own nested
 * `components`, whose positions 1 to 3 count apart from those of the screen.
 */
import { entry, GAME_BUTTONS, titleBar } from './entries'

export const FAVORITE_TITLES = {
  title: 'Preferite',
  subTitle: 'Salva le tue schedine preferite per poterle giocare rapidamente quando vuoi.',
}

/** What an empty list offers in its place. */
const SUGGESTIONS = [
  entry('PlayGames', 1, GAME_BUTTONS),
  entry('QuickGames', 2, {}, { title: 'Giocate precompilate' }),
  entry(
    'QuickQR',
    3,
    {},
    { visible: false, description: 'Banner gestito da CMS , giocate veloci qrcode' },
  ),
]

/**
 * `SUGGESTIONS` is one array shared with `FAVORITE`, so changing it in place through either layout
 * would change both.
 */
export const MY_CART = {
  components: [
    titleBar({ back: true, title: 'Gioca in punto vendita' }),
    entry('MulticoloredLine', 2, {}, { title: 'MulticoloredLine' }),
    entry(
      'Cart',
      3,
      {
        empty_text: 'Nessuna schedina da giocare',
        titolo: 'Carrello',
        qrcode_text: 'Tocca il QR code per ingrandirlo e mostrarlo al rivenditore.',
        footer_text: '',
        components: SUGGESTIONS,
      },
      { title: 'Carrello' },
    ),
  ],
}

export const FAVORITE = {
  components: [
    titleBar({ ...FAVORITE_TITLES, back: true }),
    entry(
      'FavoriteCards',
      1,
      { emptyState: 'Nessuna giocata preferita', emptyStateDesc: '', components: SUGGESTIONS },
      { title: 'Schedine preferite' },
    ),
  ],
}
