import type { Component } from 'vue'

/** What the phone shows over the app waits until that has opened. */
const openingTime = 1500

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
          await new Promise((resolve) => setTimeout(resolve, openingTime))
          // Without a network the phone gets no pushes either.
          return import('./PushBannerHost.vue').catch((): { default: Component } => ({ default: () => null }))
        },
      }
    : undefined
