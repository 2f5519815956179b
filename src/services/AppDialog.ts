import { reactive } from 'vue'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    AppDialog: AppDialog
  }
}

export interface DialogButton {
  title: string
  /** The word by which the caller knows the choice. */
  action: string
  /** False: the dialog stays open after the press. */
  actionClose?: boolean
  /** A class that the button takes once it has been pressed. */
  handlerClass?: { status: boolean; class: string }
}

interface DialogRequest {
  name: string
  title: string
  /** May hold markup. */
  description: string
  buttons: readonly DialogButton[]
  /** The player has not asked for it: no tap that was meant for the screen below may answer it. */
  mustBeRead?: boolean
}

export interface OpenDialog {
  name: string
  title: string
  description: string
  mustBeRead?: boolean
  btn: DialogButton[]
  show: boolean
  handler: (choose: DialogButton, dialog: OpenDialog) => void
}

interface DialogChoice {
  choose: DialogButton
  dialog: OpenDialog
}

/** Asks the player and gives the pressed button back to the caller. */
export class AppDialog {
  private readonly state = reactive<{ model: OpenDialog[] }>({ model: [] })

  /** The open dialogs, the oldest first. */
  get model(): readonly OpenDialog[] {
    return this.state.model
  }

  /** Settles at the first press; a dialog that is cleared away never answers. */
  openDialog({ buttons, ...content }: DialogRequest): Promise<DialogChoice> {
    logInfo('DialogService:: Open dialog', content.name)
    return new Promise((resolve) => {
      const handler: OpenDialog['handler'] = (choose, dialog) => {
        resolve({ choose, dialog })
        if (!dialog.show) this.destroy(dialog.name)
      }
      // Copies: a press marks its button, and the caller's table serves the next dialog, too.
      const btn = buttons.map((button) => ({
        ...button,
        ...(button.handlerClass && { handlerClass: { ...button.handlerClass } }),
      }))
      this.state.model = [...this.state.model, { ...content, btn, show: true, handler }]
    })
  }

  clearDialog(): void {
    this.state.model = []
    findService('LoadingService')?.clearLoading()
  }

  private destroy(name: string): void {
    logInfo('DialogService:: Destroy dialog', name)
    this.state.model = this.state.model.filter((dialog) => dialog.name !== name)
  }
}

/** What a press changes on the dialog itself, before the caller hears of it. */
export function markPressed(dialog: OpenDialog, button: DialogButton): void {
  if (button.actionClose !== false) dialog.show = false
  if (button.handlerClass) button.handlerClass.status = true
}
