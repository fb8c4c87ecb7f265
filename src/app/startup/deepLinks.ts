import { App } from "@capacitor/app";
import { signInByLink } from "@/accounts/verification/linkSession";
import { emitIncomingCallAction } from "@/platform/native/incomingCallActions";
import { type DeepLinkEvent, readDeepLink } from "./readDeepLink";

/** Goes through the history and not the router, because a link can arrive before the router is drawn. */
function openPath(path: string) {
  if (path === location.pathname + location.search + location.hash) return;
  // The router numbers its entries; back buttons rely on that to know there is somewhere to go.
  const idx = (history.state?.idx ?? 0) + 1;
  history.pushState({ idx, key: `link-${idx}` }, "", path);
  window.dispatchEvent(new PopStateEvent("popstate"));
}

async function follow(link: DeepLinkEvent) {
  switch (link.kind) {
    case "page":
      return openPath(link.path);
    case "call":
      return emitIncomingCallAction(link.action);
    case "signIn":
      // Refused tokens leave no session, which the callback page explains to the user.
      if (link.tokens && (await signInByLink(link.tokens)) === "declined") return;
      return openPath("/auth/callback");
  }
}

export async function initDeepLinks() {
  await App.addListener("appUrlOpen", ({ url }) => {
    // The link may hold tokens, so neither it nor the failure is logged.
    follow(readDeepLink(url)).catch(() => console.warn("[app/startup] a link could not be opened"));
  });
}
