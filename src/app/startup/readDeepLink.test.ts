/*
 * Pins which of three events a link becomes: a page, a call action or a sign-in. What cannot be
 * read, or would lead out of the app, opens "/".
 */
import { expect, test } from "vitest";
import { readDeepLink } from "./readDeepLink";

// The callback link with a "#" stays a page, as only one without it is read for tokens. A call
// link without an id, or with its action word only in the query behind a longer path, is a page as
// well.
test.each([
  ["https://zumi.example/p/42?ref=7#top", "/p/42?ref=7#top"],
  ["https://zumi.example/activity/0a1b-2c，明天见", "/activity/0a1b-2c"],
  ["https://zumi.example/home/mall/shop/21150001234，欢迎光临", "/home/mall/shop/21150001234"],
  [
    "https://zumi.example/pageant/好声音/contestant/7，投我一票",
    `${encodeURI("/pageant/好声音/contestant/7")}`,
  ],
  ["https://zumi.example/arena，来投票", "/arena"],
  ["https://zumi.example/home/activity/0a1b-2c/details", "/home/activity/0a1b-2c/details"],
  ["https://zumi.example/auth/callback#token_hash=a", "/auth/callback#token_hash=a"],
  ["https://zumi.example?ref=7", "/?ref=7"],
  ["zumichat://home?x=1", "/home?x=1"],
  ["zumichat://home/wallet", "/home/wallet"],
  ["not a link", "/"],
  ["https://zumi.example//evil.example", "/"],
  ["zumichat://\\evil.example", "/"],
  ["javascript:alert(1)", "/"],
  ["zumichat://incoming-call/accept?call_id=", "/incoming-call/accept?call_id="],
  ["zumichat://incoming-call/ring?call_id=accept", "/incoming-call/ring?call_id=accept"],
])("%s opens %s", (link, path) => {
  expect(readDeepLink(link)).toEqual({ kind: "page", path });
});

// An empty call_id gives way to callId, as in the second link. The third has no path behind the
// host, so its action is taken from the query.
test.each([
  [
    "zumichat://incoming-call/accept?call_id=c1&channel=room&mode=video&type=clone&caller=211",
    { action: "accept", callId: "c1" },
  ],
  [
    "https://zumi.example/incoming-call/reject?call_id=&callId=c2&channel_name=room&call_type=avatar&caller_zumi_number=212",
    { action: "reject", callId: "c2" },
  ],
  ["zumichat://incoming-call?action=accept&call_id=c3", { action: "accept", callId: "c3" }],
])("%s answers a call", (link, action) => {
  expect(readDeepLink(link)).toEqual({ kind: "call", action });
});

// One token without the other gives null but is still a sign-in, so it does not end up in a page's
// path. The escaped "%2B" arrives as "+".
test.each([
  ["access_token=a%2Bb&refresh_token=r", { access_token: "a+b", refresh_token: "r" }],
  ["access_token=a", null],
])("the verification hand-off never becomes an address: %s", (query, tokens) => {
  expect(readDeepLink(`zephachat://auth/callback?${query}`)).toEqual({ kind: "signIn", tokens });
});
