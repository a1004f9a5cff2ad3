/*
 * Builds the backend as one Hono app plus a handler for socket upgrades, both finding their world
 * through the same keeper. A request first gets an id and the world that its `world` cookie names,
 * then goes to the calls on the root or, under /front, to the app server. There it passes due
 * tasks, local tools, forced trouble and the signature check before it reaches the families of
 * calls. Handlers refuse by throwing a Refusal, which the root turns into JSON. Hono runs
 * middleware and handlers in the order of registration, so moving a line in callsOf or appServer
 * changes behaviour.
 */
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { requestId } from 'hono/request-id'
import { activitiesApi } from './api/activities'
import { applicationsApi } from './api/applications'
import { articlePages, articlesApi } from './api/articles'
import { assistantApi } from './api/assistant'
import { authApi } from './api/auth'
import { branchesApi } from './api/branches'
import { cardsApi } from './api/cards'
import { catalogApi } from './api/catalog'
import { certificationApi } from './api/certification'
import { chainApi } from './api/chain'
import { chatRulesApi } from './api/chatRules'
import { circleApi } from './api/circle'
import { codesApi } from './api/codes'
import { commentsApi } from './api/comments'
import { complaintsApi } from './api/complaints'
import { configApi } from './api/config'
import { contactImportsApi, contactTemplates } from './api/contactImports'
import { contactsApi } from './api/contacts'
import { contactTagsApi } from './api/contactTags'
import type { Backend, BackendEnv } from './api/context'
import { demandsApi } from './api/demands'
import { feedApi } from './api/feed'
import { followsApi } from './api/follows'
import { friendsApi } from './api/friends'
import { goodNewsApi } from './api/goodNews'
import { goodsApi } from './api/goods'
import { helpApi } from './api/help'
import { invitationsApi } from './api/invitations'
import { lotteriesApi } from './api/lotteries'
import { mapApi } from './api/map'
import { medalsApi } from './api/medals'
import { membershipsApi } from './api/memberships'
import { liveNotices, livePushes, noticesApi } from './api/notices'
import { organizationsApi } from './api/organizations'
import { paymentsApi } from './api/payments'
import { peopleApi } from './api/people'
import { postsApi } from './api/posts'
import { profileApi } from './api/profile'
import { profileEditsApi } from './api/profileEdits'
import { rankingsApi } from './api/rankings'
import { releasePackages, releasesApi } from './api/releases'
import { schoolsApi } from './api/schools'
import { searchApi } from './api/search'
import { checkSignature } from './api/signature'
import { smsApi } from './api/sms'
import { sponsorsApi } from './api/sponsors'
import { storageApi } from './api/storage'
import { trackingApi } from './api/tracking'
import { tribesApi } from './api/tribes'
import { pictureUpload, uploadsApi } from './api/uploads'
import { videosApi } from './api/videos'
import { visitsApi } from './api/visits'
import { walletsApi } from './api/wallets'
import { botPlatform } from './bot'
import { chatCloud } from './chat'
import { liveChat } from './chat/live'
import { localTools } from './local'
import { meetTrouble } from './local/trouble'
import { Refusal } from './refusal'
import type { BackendOptions } from './settings'
import { socketUpgrades, type SocketServers } from './sockets'
import { createWorld, featuredMembers } from './world'
import { runDueTasks } from './world/schedule'
import { worldKeeper, type WorldKeeper } from './worlds'

/**
 * Where two families match the same method and path, the one listed first gets the call first.
 */
const families = [
  activitiesApi,
  applicationsApi,
  articlesApi,
  assistantApi,
  authApi,
  branchesApi,
  cardsApi,
  catalogApi,
  certificationApi,
  chainApi,
  chatRulesApi,
  circleApi,
  codesApi,
  commentsApi,
  complaintsApi,
  configApi,
  contactImportsApi,
  contactsApi,
  contactTagsApi,
  demandsApi,
  feedApi,
  followsApi,
  friendsApi,
  goodNewsApi,
  goodsApi,
  helpApi,
  invitationsApi,
  lotteriesApi,
  medalsApi,
  membershipsApi,
  noticesApi,
  organizationsApi,
  paymentsApi,
  peopleApi,
  postsApi,
  profileApi,
  profileEditsApi,
  rankingsApi,
  releasesApi,
  schoolsApi,
  searchApi,
  smsApi,
  sponsorsApi,
  trackingApi,
  tribesApi,
  uploadsApi,
  videosApi,
  visitsApi,
  walletsApi,
]

export const socketServers: SocketServers = {
  '/chat/live': liveChat,
  '/push': livePushes,
  '/ws': liveNotices,
}

/** What a developer needs to know to sign in. */
export const signInHelp = [
  '',
  '  Sign in with the code 123456 and any mobile number, for example:',
  ...featuredMembers.map(({ mobile, name, about }) => `  ${mobile}  ${name || '新会员'} (${about})`),
].join('\n')

/** Everything that the app talks to when no real server is set. */
export function createBackend(options: BackendOptions) {
  // The keeper is given a way to make a world rather than a world. HTTP calls and sockets share
  // this one keeper, so the same name leads both to the same world.
  const worldNamed = worldKeeper(() => createWorld(options))
  return {
    app: callsOf(worldNamed, options),
    upgrade: socketUpgrades(socketServers, worldNamed),
    worldNamed,
  }
}

function callsOf(worldNamed: WorldKeeper, options: BackendOptions): Backend {
  const app = new Hono<BackendEnv>()

  // Registered ahead of all routes, because the handlers and the error answers below read the
  // world and the request id from the context.
  app.use(requestId(), async (c, next) => {
    c.set('world', worldNamed(getCookie(c, 'world')))
    await next()
  })
  releasePackages(app)
  storageApi(app)
  mapApi(app)
  articlePages(app)
  chatCloud(app)
  botPlatform(app)
  app.route('/front', appServer(options.settings.signingKey))

  // Also receives what handlers under /front throw, since that sub-app sets no error handler of
  // its own.
  app.onError((error, c) => {
    const { requestId } = c.var
    // A refusal travels in the body with HTTP status 200: one with code 400 arrives as status 200
    // and `code: 400`. Other errors are logged and answered with status 500 and a general message,
    // so their details stay in the console.
    if (error instanceof Refusal) {
      return c.json({ code: error.code, message: error.message, data: error.data, request_id: requestId })
    }
    console.error(error)
    return c.json({ code: 500, message: '服务器错误', request_id: requestId }, 500)
  })

  app.notFound((c) => {
    const message = `The local backend has no ${c.req.method} ${c.req.path}`
    // Some pictures are missing on purpose, as in any storage.
    if (!c.req.path.startsWith('/storage/')) console.warn(message)
    return c.json({ code: 404, message, request_id: c.var.requestId }, 404)
  })
  return app
}

/**
 * The local tools come before trouble and signature, so a test can still clear trouble that it has
 * forced. Picture upload and contact templates can meet trouble but need no signature. The
 * families come last and pass through both.
 */
function appServer(signingKey: string): Backend {
  const front = new Hono<BackendEnv>()
  front.use(async (c, next) => {
    // Due tasks are caught up on when a call arrives, before its handler reads the world.
    runDueTasks(c.var.world)
    await next()
  })
  localTools(front)
  front.use(meetTrouble())
  pictureUpload(front)
  contactTemplates(front)
  front.use(checkSignature(signingKey))
  for (const addCalls of families) addCalls(front)
  return front
}
