import { onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { gameLoginData, gameStartData } from './gameStartData'
import { promptLogin } from './pagePrompts'
import { isFromFrame, postToFrame } from './windowMessages'

const FROM_PAGE = 'IFRAME_WRAPPER:APPtoWRAPPER:'
const TO_PAGE = 'IFRAME_WRAPPER:WRAPPERtoAPP:'

interface GameHost {
  /** Start and login data hold the session's token. */
  mayKnowPlayer: () => boolean
  onLoaded: () => void
  /** The page may ask for the tables by which the app is configured. */
  tellsConfiguration?: true
}

/** Talks to a partner's game in a frame: its messages have a `type`, and no channel. */
export function useGameFrame(
  frame: () => HTMLIFrameElement | null,
  address: () => string | undefined,
  { mayKnowPlayer, onLoaded, tellsConfiguration }: GameHost,
) {
  /** False while the page switches the sound itself: it needs no echo. */
  let statusAudioSend = true

  const post = (message: object) => postToFrame(frame(), address(), message)
  const postToGame = (name: string, data?: object) => post({ type: TO_PAGE + name, data })

  function answer(event: MessageEvent<unknown>) {
    if (!isFromFrame(event, frame(), address()) || !isRecord(event.data)) return
    const message = event.data
    const { type, data } = message
    // Pages put their values under `data` or beside `type`.
    const values = isRecord(data) ? { ...message, ...data } : message

    switch (type) {
      case 'FRAME:REQUESTCONFIG': {
        if (!tellsConfiguration) return
        const config = { ZEVO_CONFIGURATIONS, ZEVO_MESSAGES, ZEVO_SERVICES }
        return post({ type: 'CONFIG-DATA', config, data: { config } })
      }
      case `${FROM_PAGE}LOADED`:
        return onLoaded()
      case `${FROM_PAGE}READY`:
        if (mayKnowPlayer()) postToGame('init', gameStartData())
        return
      case `${FROM_PAGE}getLoginData`:
        return promptLogin('ZEVO')
      case `${FROM_PAGE}statusAudio`:
        statusAudioSend = false
        return BUS.emit('SET-AUDIO', values.state ? 'on' : 'off')
      case 'TRACKING-ADOBE':
        return track(values)
    }
  }

  window.addEventListener('message', answer)
  onScopeDispose(() => window.removeEventListener('message', answer))

  watch(
    () => CLIENT.logged,
    () => {
      if (mayKnowPlayer()) postToGame('userLoginData', gameLoginData())
    },
  )
  watch(
    () => appState.audioStatus,
    (status) => {
      if (statusAudioSend) postToGame('statusAudio', { state: status === 'on' })
      statusAudioSend = true
    },
  )

  return {
    /** The player leaves. A frame that goes in the same turn no longer hears it. */
    sayExit: () => postToGame('EXIT'),
  }
}

function track({ trackingType, trackingData, extraData }: Record<string, unknown>) {
  if (trackingType === 'page') BUS.emit('TRACKING-GA-TO-ADOBE-PAGE', trackingData)
  if (trackingType !== 'event') return
  if (extraData) BUS.emit('TRACKING-GA-TO-ADOBE-INTERACTION', trackingData, { extraData })
  else BUS.emit('TRACKING-GA-TO-ADOBE-INTERACTION', trackingData)
}
