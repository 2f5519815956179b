/**
 * Describes the footer as data: a text with $link$ and $secondLink$ marks, the two actions that go
 * with it, and the logos with theirs. The action type tells how to read a target: an outside
 * address, a page of the resource host, or a section key that must exist in DEEP_LINKS.
 */
const responsibleGaming = 'www.brivana.example/gioco'

/** The end of the app's pages. External targets are written without their scheme. */
export const FOOTER_CONFIG = {
  content: {
    title: 'Gioco responsabile',
    microcopy:
      'Il gioco è vietato ai minori di 18 anni e può causare dipendenza patologica. Le probabilità di vincita sono su $link$ oppure su$secondLink$',
    action: { type: 'OPEN-LINK-EXT', target: responsibleGaming },
    secondAction: {
      type: 'OPEN-LINK-INT',
      target: '{hostResource}info/pages/generiche/gioco-responsabile.html',
    },
    logos: [
      {
        url: '{hostResource}info/assets/img/maggiorenni.svg',
        action: {
          type: 'OPEN-LINK-INT',
          target: '{hostResource}info/pages/generiche/gioco-responsabile.html',
        },
      },
      {
        url: '{hostResource}info/assets/img/brivana.svg',
        action: { type: 'OPEN-SECTION', target: 'profile' },
      },
      {
        url: '{hostResource}info/assets/img/rivenditori/brivana-play.svg',
        action: { type: 'OPEN-LINK-EXT', target: 'www.brivana.example/play' },
      },
    ],
  },
}
