import { reactive } from 'vue'
import type { Router } from 'vue-router'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    DieciEMarboVideoService: DieciEMarboVideoService
  }
}

interface PlayerState {
  /** The floating player is open. */
  floatingEnabled: boolean
  /** False hides an open floating player, which goes on playing. */
  floatingVisible: boolean
  /** Of the home card's player; 0 when muted. */
  volume: number
  volumeFloating: number
  /** The home card's player is playing. */
  play: boolean
  /** The home card's player is in full screen. */
  fullscreen: boolean
}

export interface VideoProps extends PlayerState {
  /** The last real-time connection succeeded, or none was tried. */
  streamingEnabled: boolean
  floatingPrevState: PlayerState
}

const SCREENS_WITHOUT_FLOATING_PLAYER = [
  '/verify',
  '/generic/estrazioneFrequente',
  '/verifyKDV',
  '/store/myArchive/scanTickets',
]

const initialState = (): PlayerState => ({
  floatingEnabled: false,
  floatingVisible: false,
  volume: 1,
  volumeFloating: 1,
  play: false,
  fullscreen: false,
})

/** What the home card's player and the floating player of the live 10eMarbo draw share. */
export class DieciEMarboVideoService {
  readonly videoProps: VideoProps = reactive({
    ...initialState(),
    streamingEnabled: true,
    floatingPrevState: initialState(),
  })

  constructor(private readonly router: Router) {
    this.initRoutingGuard()
  }

  initRoutingGuard(): void {
    this.router.afterEach((to, from, failure) => {
      if (failure || to.path === from.path) return
      // Opened first, so that a screen without the player can save and hide what has just opened.
      if (from.path === '/home') this.openFloating()
      if (SCREENS_WITHOUT_FLOATING_PLAYER.includes(from.path)) this.restorePrevState()
      if (SCREENS_WITHOUT_FLOATING_PLAYER.includes(to.path)) this.savePrevStateAndDisable()
    })
  }

  /** The home card's video goes on in the floating player, provided that it can be heard. */
  openFloating(): void {
    const { videoProps } = this
    if (!videoProps.play || videoProps.volume <= 0 || videoProps.floatingEnabled) return
    videoProps.floatingEnabled = true
    videoProps.floatingVisible = true
    videoProps.play = false
  }

  savePrevStateAndDisable(): void {
    const { videoProps } = this
    videoProps.floatingPrevState.floatingEnabled = videoProps.floatingEnabled
    videoProps.floatingPrevState.floatingVisible = videoProps.floatingVisible
    videoProps.floatingEnabled = false
    videoProps.floatingVisible = false
  }

  restorePrevState(): void {
    const { videoProps } = this
    videoProps.floatingEnabled = videoProps.floatingPrevState.floatingEnabled
    videoProps.floatingVisible = videoProps.floatingPrevState.floatingVisible
  }
}
