import type { ObjectDirective } from 'vue'
import { Scheduler, type SchedulerContent, type SchedulerSettings } from './Scheduler'

interface ScheduledItem {
  scheduler: SchedulerSettings | null | undefined
  schedulerContent: SchedulerContent
}

/**
 * Takes the element out once, when it was inserted. Lists that change later filter their entries
 * with `Scheduler.scheduleFilter` instead: the view layer still counts on a removed neighbour.
 */
export const vScheduler: ObjectDirective<HTMLElement, ScheduledItem> = {
  mounted(element, { value }) {
    if (!Scheduler.scheduleFilter(value.scheduler, value.schedulerContent)) element.remove()
  },
}
