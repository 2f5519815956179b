import { reactive } from 'vue'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    LoadingService: LoadingService
  }
}

/** Counts the operations that want the whole screen blocked. */
export class LoadingService {
  readonly state = reactive({ counter: 0 })

  /** True before an operation, false when it has ended, however it ended. */
  Loading(isStarting: boolean): void {
    if (isStarting) this.state.counter += 1
    else if (this.isLoading()) this.state.counter -= 1
    else console.warn('Loading Service:: component remove loading but not activate')
  }

  isLoading(): boolean {
    return this.state.counter > 0
  }

  clearLoading(): void {
    this.state.counter = 0
  }
}
