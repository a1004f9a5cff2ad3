import type { Component } from 'vue'
import { idle } from '../idle'
import { opening } from '../opening'

/**
 * The pretended parts of the phone, which only local builds load. The condition has to stand here in full:
 * the bundler leaves out what it rules out, and nothing of this reaches a build for a real server.
 */
export const simulation =
  import.meta.env.MODE === 'simulated'
    ? {
        systemPrompts: () => import('./SystemPromptHost.vue'),
        permissions: () => import('./simulatedPermissions'),
        phoneCall: () => import('./simulatedPhoneCall'),
        externalLink: () => import('./simulatedExternalLink'),
        documents: () => import('./simulatedDocuments'),
        share: () => import('./simulatedShare'),
        payment: () => import('./simulatedPayment'),
        signIn: () => import('./simulatedSignIn'),
        scanTools: () => import('./ScanTools.vue'),
        installer: () => import('./simulatedInstaller'),
        push: () => import('./simulatedPush'),
        async pushBanners() {
          await opening
          await idle()
          // Without a network the phone gets no pushes either.
          return import('./PushBannerHost.vue').catch((): { default: Component } => ({ default: () => null }))
        },
      }
    : undefined
