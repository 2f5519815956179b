import type { PromoContext, RemoteModuleHost } from '@/services/loading/remoteModules'
import { findOffer, type Offer, type PromoEntry } from './findOffer'
import { isOwnPage, partnerPage } from './partnerPage'

const SECTION = 'promo-manager'

interface CaptchaPicture {
  image: string
  /** Goes back to the service with the letters. */
  value: unknown
}

/** What the overlay shows. Each change makes a new one, by which a late answer knows that it is late. */
export interface Shown {
  offer: Offer
  picture: CaptchaPicture
}

interface CaptchaAnswer {
  esito?: unknown
  /** Absent or null when all is well. */
  messaggio?: unknown
  image?: unknown
  value?: unknown
  promo?: object | null
}

/** Offers the partner's promotion for a verified receipt, behind a captcha. */
export function usePromotions(host: RemoteModuleHost) {
  const { BUS, captchaAddresses, findMessage, showMessage, useBus, view, whileWaiting } = host
  const shown = view.shallowRef<Shown>()
  const letters = view.ref('')

  let promotions: unknown
  let latestReceipt = 0
  let latestShownReceipt = 0
  let onLeft = () => {}
  const delays = new Set<ReturnType<typeof setTimeout>>()

  useBus('MODULE-SECTION-PROMO', (context) => void consider(context))
  useBus('NEW-VIEW-SECTION', (section) => {
    if (section === SECTION) return
    shown.value = undefined
    onLeft()
  })
  view.onUnmounted(() => delays.forEach(clearTimeout))
  void loadPromotions()

  async function loadPromotions() {
    let isLoaded = false
    try {
      const setting = host.storedConfiguration()?.configurations?.promo_configuration_url
      const { url_data } = setting as { url_data: { value: string } }
      promotions = host.fillHosts(await host.fetchDocument(url_data.value))
      isLoaded = true
    } catch {
      // The loading sequence notes it.
    }
    host.broadcast('config:emit:stateConfiguration', 'VIEW-PROMO-DATA', isLoaded)
  }

  async function consider(context: PromoContext) {
    const receipt = ++latestReceipt
    let nowMs: number
    try {
      nowMs = await host.fetchServerTime()
    } catch {
      return // nobody waits for a promotion
    }
    const offer = findOffer(promotions, context, nowMs, host)
    if (!offer) return
    const { delaySeconds } = offer.promotion
    if (!delaySeconds) return present(offer, receipt)
    const delay = setTimeout(() => {
      delays.delete(delay)
      void present(offer, receipt)
    }, delaySeconds * 1000)
    delays.add(delay)
  }

  /** Opens the overlay, or takes the place of an earlier receipt in it. */
  async function present(offer: Offer, receipt: number) {
    const picture = await fetchPicture(offer)
    if (!picture || receipt < latestShownReceipt) return
    latestShownReceipt = receipt
    show(offer, picture)
    BUS.emit('CHANGE-VIEW-SECTION', SECTION)
  }

  async function refresh() {
    const before = shown.value
    if (!before) return
    const picture = await fetchPicture(before.offer)
    if (picture && shown.value === before) show(before.offer, picture)
  }

  function show(offer: Offer, picture: CaptchaPicture) {
    shown.value = { offer, picture }
    letters.value = ''
  }

  async function fetchPicture(offer: Offer): Promise<CaptchaPicture | undefined> {
    const before = shown.value
    letters.value = ''
    const ask = () => askCaptchaService(captchaAddresses.picture, offer)
    try {
      const { esito, messaggio, image, value } = await (before ? whileWaiting(ask) : ask())
      if (esito === 'OK' && !messaggio && typeof image === 'string') return { image, value }
    } catch {
      // A message that the player has yet to answer is none of our business.
      if (!before && !host.awaitsAnswer()) host.closeMessage()
    }
    if (before && shown.value === before) showFailure()
    return undefined
  }

  async function submit() {
    const before = shown.value
    const user = letters.value.trim()
    if (!before || !user) return
    const { offer, picture } = before
    const parametro = localStorage.getItem(host.configurations.nameSaveDeviceID)
    const check = { value: picture.value, user, parametro }
    const { esito, messaggio, promo } = await whileWaiting(() =>
      askCaptchaService(captchaAddresses.check, offer, check),
    ).catch((): CaptchaAnswer => ({}))
    if (shown.value !== before) return

    const message = findMessage(messaggio)
    if (esito !== 'OK' || (messaggio && !message)) showFailure()
    else if (message) {
      letters.value = ''
      showMessage(message, { buttons: true })
    } else if (promo) void openPartnerPage(offer.promotion, promo)
  }

  async function askCaptchaService(
    url: string,
    { receiptCode: elemento, captchaContext: contesto }: Offer,
    check: object = {},
  ): Promise<CaptchaAnswer> {
    const data = { elemento, contesto, ...check }
    const contentType = 'application/json'
    const answer = await host.request({ url, method: 'POST', type: 'json', contentType, data })
    return answer ?? {}
  }

  function showFailure() {
    showMessage(findMessage('ERRORE_GENERICO'), { buttons: true })
  }

  async function openPartnerPage(promotion: PromoEntry, handedOver: object) {
    const page = partnerPage(promotion, handedOver)
    if (isOwnPage(promotion)) await leaveHistory()
    BUS.emit('LOAD-CONTENT', page)
    if (!isOwnPage(promotion)) leave()
  }

  function leave() {
    if (!shown.value) return // it is sliding out, and a second step back would leave the screen below
    shown.value = undefined
    BUS.emit('MENU-BACK', SECTION)
  }

  /** The history steps back in its own time, and would undo a page that had opened before. */
  async function leaveHistory() {
    const isAnnounced = new Promise<void>((resolve) => (onLeft = resolve))
    const hasSteppedBack = new Promise((resolve) => {
      window.addEventListener('popstate', resolve, { once: true })
    })
    leave()
    await Promise.all([isAnnounced, hasSteppedBack])
  }

  return { shown, letters, refresh, submit, leave }
}
