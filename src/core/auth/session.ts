import type { AuthChangeEvent, Session, User } from "@supabase/supabase-js";
import { useSyncExternalStore } from "react";
import { deviceStore } from "@/platform/deviceStore";
import { observable } from "../async/observable";
import { supabase } from "../backend/client";
import { sessionIdOf } from "../backend/tokenClaims";
import { keepOnlyCopiesOf } from "../cache/localCache";
import { endLeftSessions, noteLeftSession, onLeftElsewhere } from "./leftSessions";

/** Begins the names of texts that were typed and not sent. Their user's id follows. */
export const UNSENT_PREFIX = "chat:unsent:";

const READY_TIMEOUT_MS = 1200;

interface AuthReadyState {
  isReady: boolean;
  /** Its token may have run out: requests wait until it is renewed. */
  session: Session | null;
  user: User | null;
  /** The user's id, unless they are an anonymous guest. */
  accountId: string | null;
}

const state = observable<AuthReadyState>({
  isReady: false,
  session: null,
  user: null,
  accountId: null,
});
/** A session that ended without its user's doing here: on another device, or because it was revoked. */
export const sessionLost = observable(false);
/** A session that its user has ended in another window. What they had open in this one is gone as well. */
export const leftElsewhere = observable(false);
/** A session that ends with this tab, since the browser's storage is full or blocked. */
export const sessionUnkept = observable(false);

let started = false;
let isLeaving = false;
/** The session that this window had last, and the one that was left last in another. Either news may come first. */
let lastId: string | null = null;
let leftId: string | null = null;

/** Call it before a sign-out that the user has asked for. */
export function noteLeaving(): void {
  isLeaving = true;
}

/** What begins so is followed by its user's id: such texts, and the studio's forms. */
const TYPED_BY = new RegExp(`^(?:${UNSENT_PREFIX}|[a-z]+_draft_)`);

/** Removes the texts that others have typed and not sent: the device's next user could read them. */
export function keepOnlyTextsOf(userId: string | null): void {
  for (const key of deviceStore.keys()) {
    const [prefix] = TYPED_BY.exec(key) ?? [];
    if (prefix && !(userId && key.startsWith(prefix + userId))) deviceStore.remove(key);
  }
}

/**
 * Ends what the last user has left here, who may have been replaced without signing out. A session that was only lost
 * leaves its user's texts until another user comes.
 */
function takeOver(session: Session, last: Session | null) {
  const stored = supabase.auth.storedSession;
  // Old news of another tab, as after a sleep.
  if (!stored || sessionIdOf(stored) !== sessionIdOf(session)) return;
  keepOnlyTextsOf(session.user.id);
  if (!last || last.user.id === session.user.id) return;
  noteLeftSession(last);
  // The backend client waits for its listeners.
  setTimeout(endLeftSessions);
}

function noteEnd() {
  const isLeft = lastId !== null && lastId === leftId;
  leftElsewhere.set(isLeft);
  sessionLost.set(!isLeft);
}

function start() {
  started = true;
  // Without a network, or on a slow line, a session that has run out is not renewed yet. Its user still finds what the
  // device holds, and can write.
  const timer = setTimeout(() => markReady("INITIAL_SESSION", supabase.auth.storedSession), READY_TIMEOUT_MS);

  function markReady(event: AuthChangeEvent, session: Session | null) {
    clearTimeout(timer);
    if (session) {
      isLeaving = false;
      lastId = sessionIdOf(session);
      leftElsewhere.set(false);
      sessionLost.set(false);
    } else if (event === "SIGNED_OUT" && !isLeaving) {
      noteEnd();
    }
    sessionUnkept.set(session !== null && !supabase.auth.isSessionKept);
    if (session) takeOver(session, state.get().session);
    const user = session?.user ?? null;
    keepOnlyCopiesOf(user?.id ?? null);
    const accountId = user && !user.is_anonymous ? user.id : null;
    state.set({ isReady: true, session, user, accountId });
  }

  // The first event carries the stored session. Without a network it may not be renewed yet, which says nothing.
  supabase.auth.onAuthStateChange((event, session) => {
    if (session || event !== "INITIAL_SESSION" || !supabase.auth.storedSession) markReady(event, session);
  });

  onLeftElsewhere((sessionId) => {
    leftId = sessionId;
    if (sessionLost.get()) noteEnd();
  });

  // A page that the browser keeps in memory for its back button hears of no other. Its user may have signed out since.
  globalThis.addEventListener?.("pageshow", ({ persisted }) => {
    if (persisted && state.get().session && !supabase.auth.storedSession)
      void supabase.auth.signOut({ scope: "local" });
  });
}

function subscribe(listener: () => void) {
  if (!started) start();
  return state.subscribe(listener);
}

/** For screens that must wait for the session. It is ready after at most 1.2 s. */
export function useAuthReady(): AuthReadyState {
  return useSyncExternalStore(subscribe, state.get);
}

/** Whether it is certain that nobody with an account uses the app. */
export function isVisitor(): boolean {
  const { isReady, accountId } = state.get();
  return isReady && !accountId;
}

/**
 * Calls the listener with the session once it is known, and after every authentication event. The
 * backend client waits for its listeners, so a backend call belongs in a zero-delay timer.
 */
export function watchSession(listener: (session: Session | null) => void): () => void {
  function report() {
    const { isReady, session } = state.get();
    if (isReady) listener(session);
  }
  report();
  return subscribe(report);
}

/** The session for code outside React. Needs no request while it is fresh. */
export async function currentSession(): Promise<Session | null> {
  const { data } = await supabase.auth.getSession();
  return data.session;
}

export async function currentUserId(): Promise<string | null> {
  return (await currentSession())?.user.id ?? null;
}

/** Also names them while an expired session waits for the network to be renewed. */
export const knownUserId = async () => state.get().user?.id ?? (await currentUserId());
