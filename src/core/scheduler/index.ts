export { checkRangeAndToggle, type DatedValue } from './checkRangeAndToggle'
export { Scheduler, type SchedulerContent, type SchedulerSettings } from './Scheduler'
export { vScheduler } from './vScheduler'
