const SHARED =
  /^(\/(?:arena|(?:(?:home\/)?(?:activity|live|mall|mall\/shop)|invite|g|p|pageant\/[^/]+\/contestant)\/[\w-]+))[^\w/-].*/;

/** Messengers take the words right behind a shared link for its end, as in "…/activity/<id>，明天见". */
export const withoutWordsBehind = (pathname: string) => pathname.replace(SHARED, "$1");
