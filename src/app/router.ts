import { createRouter, createWebHashHistory } from 'vue-router'
import { keepNavigationParams } from '../core/navigationParams'
import { guard } from './guard'
import { routes } from './routes'

export const router = createRouter({ history: createWebHashHistory(), routes })

router.beforeEach(guard)
keepNavigationParams(router)
