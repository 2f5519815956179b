/*
 * Passes trace calls to the performance plugin, each as a promise that is fulfilled with the
 * plugin's answer. Without the plugin they reject as 'unavailable'.
 */
import { askPlugin, findPlugin } from './plugins'

/** The plugin knows a trace by its name alone. */
export const performanceTraces = {
  // Lets a caller skip tracing beforehand instead of handling a rejection from each call.
  get isPresent(): boolean {
    return findPlugin('FirebasePerformance') !== undefined
  },

  enableCollection(): Promise<unknown> {
    return askPlugin('FirebasePerformance', (plugin, ...callbacks) =>
      plugin.setFirebasePerformanceCollectionEnabled(true, ...callbacks),
    )
  },

  start(name: string): Promise<unknown> {
    return askPlugin('FirebasePerformance', (plugin, ...callbacks) =>
      plugin.startTrace(name, ...callbacks),
    )
  },

  // Needs the same `name` that `start` was given.
  putAttribute(name: string, attribute: string, value: string): Promise<unknown> {
    return askPlugin('FirebasePerformance', (plugin, ...callbacks) =>
      plugin.putAttribute(name, attribute, value, ...callbacks),
    )
  },

  stop(name: string): Promise<unknown> {
    return askPlugin('FirebasePerformance', (plugin, ...callbacks) =>
      plugin.stopTrace(name, ...callbacks),
    )
  },
}
