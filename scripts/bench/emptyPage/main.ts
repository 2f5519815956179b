/*
 * Mounts a Vue app that renders nothing but one paragraph.
 */
import { createApp, h } from 'vue'

createApp({ render: () => h('p', '1') }).mount('#app')
