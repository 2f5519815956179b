/*
 * Draws the open promotion as a modal dialog. The picture and the offer come in as `shown`, while
 * what the player types goes into `letters`, a ref shared with the controls, so that emptying it
 * there empties the field here. Submitting, asking for a new picture and leaving are handed to the
 * controls, and a new `shown` brings the next drawing. The box itself keeps just its element and
 * the address that has loaded.
 */
import type { ComponentOptions } from 'vue'
import type { RemoteModuleHost } from '@/services/loading/remoteModules'
import type { Shown, usePromotions } from './usePromotions'

interface Properties {
  host: RemoteModuleHost
  shown: Shown
  controls: Omit<ReturnType<typeof usePromotions>, 'shown'>
}

const CROSS = 'M18 6 6 18M6 6l12 12'
const ROUND_ARROWS =
  'M3 12a9 9 0 0 1 9-9 9.75 9.75 0 0 1 6.74 2.74L21 8M21 3v5h-5M21 12a9 9 0 0 1-9 9 9.75 9.75 0 0 1-6.74-2.74L3 16M8 16H3v5'

/** The partner's page, and below it the captcha that leads on. */
export const PromotionBox: ComponentOptions<Properties> = {
  props: ['host', 'shown', 'controls'],
  setup(properties: Properties) {
    // `shown` is not taken out here: the parent replaces it while the box stays open, and a copy
    // made in setup would keep the first picture.
    const { host, controls } = properties
    const { h, ref, shallowRef } = host.view
    const { letters } = controls
    const box = shallowRef<HTMLElement | null>(null)
    const loadedPage = ref('')
    // A getter, since the element is null until the first drawing is mounted.
    host.useModalFocus(() => box.value)

    const drawTool = (label: string, drawing: string, onClick: () => void) =>
      h('button', { class: 'tool', type: 'button', 'aria-label': label, onClick }, [
        h('svg', { class: 'icon', viewBox: '0 0 24 24', 'aria-hidden': 'true' }, [
          h('path', { d: drawing }),
        ]),
      ])

    function drawPage(address: string) {
      // A new element for each address: one that is changed in place adds to the history.
      const src = host.frameAddress(address)
      // Keeps the address instead of a flag: when `?v=3` gives way to another address the two
      // differ, and the spinner is back without a reset.
      const onLoad = () => (loadedPage.value = address)
      return h('div', { class: 'promo-manager__page' }, [
        loadedPage.value !== address && h('span', { class: 'spinner' }),
        h('iframe', { key: address, src, title: 'Pagina della promozione', onLoad }),
      ])
    }

    function drawCaptcha(image: string) {
      const onSubmit = (event: Event) => {
        // Without this the browser would send the form itself and load a page over the app.
        event.preventDefault()
        void controls.submit()
      }
      return h('form', { class: 'promo-manager__captcha', onSubmit }, [
        h('label', { for: 'promo-manager-letters' }, 'Compila il captcha per proseguire'),
        h('div', { class: 'promo-manager__picture' }, [
          h('img', { src: image, alt: 'Captcha' }),
          drawTool('Aggiorna il captcha', ROUND_ARROWS, () => void controls.refresh()),
        ]),
        h('div', { class: 'promo-manager__answer field' }, [
          h('span', { class: 'field__box' }, [
            h('input', {
              id: 'promo-manager-letters',
              value: letters.value,
              maxlength: 10,
              autocomplete: 'off',
              autocapitalize: 'off',
              autocorrect: 'off',
              spellcheck: false,
              enterkeyhint: 'go',
              onInput: ({ target }: Event) => {
                letters.value = (target as HTMLInputElement).value
              },
            }),
          ]),
          h('button', { class: 'btn', disabled: !letters.value.trim() }, 'Partecipa'),
        ]),
      ])
    }

    return () => {
      const { offer, picture } = properties.shown
      // Without a version the address ends in `?v=`.
      const { url_page, CACHE_VERSION } = offer.promotion
      // Keys bubble up to here from the box's own elements, but not from inside the iframe, which
      // is a document of its own.
      const onKeydown = ({ key }: KeyboardEvent) => key === 'Escape' && controls.leave()
      return h('div', { class: 'promo-manager', onKeydown }, [
        h(
          'section',
          {
            ref: box,
            class: 'promo-manager__box',
            role: 'dialog',
            'aria-modal': 'true',
            'aria-labelledby': 'promo-manager-title',
            tabindex: -1,
          },
          [
            h('header', [
              h('h2', { id: 'promo-manager-title' }, 'Promozione'),
              drawTool('Chiudi', CROSS, controls.leave),
            ]),
            drawPage(`${url_page}?v=${CACHE_VERSION?.value ?? ''}`),
            drawCaptcha(picture.image),
          ],
        ),
      ])
    }
  },
}
