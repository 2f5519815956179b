import { openInfoPage } from './infoPages'

/** The page of the national lottery, info/data/config/nivarra.json. */
export const NIVARRA_PAGE = {
  contents: {
    breadcrumb: { config: { title: 'Nivarra', subTitle: 'La lotteria nazionale', back: true } },
    bannerNivarra: {
      url: '{hostResource}info/assets/img/banner/nivarra-grande.svg',
      button: true,
      label: 'Scopri',
      /** While tickets are sold. */
      labelOn: 'Acquista',
      action: { type: 'OPEN-SECTION', target: 'vetrinaNivarra' },
      product: 'nivarra',
      trackId: 'HOME:BANNER',
    },
    links: {
      contents: [
        { title: 'Come si gioca', position: 0, action: openInfoPage('regolamenti/nivarra') },
        {
          title: 'Premi ed estrazioni',
          position: 1,
          action: openInfoPage('regolamenti/nivarra/premi'),
        },
        {
          title: 'Come riscuotere una vincita',
          position: 2,
          action: openInfoPage('regolamenti/nivarra/riscossione'),
        },
        { title: 'Regolamento', position: 3, action: openInfoPage('regolamenti/nivarra/completo') },
      ],
    },
  },
}
