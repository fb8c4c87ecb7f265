/**
 * Other apps open a link in a browser of their own. Many refuse the microphone without asking their user, and make no passkeys
 * although they have the functions for it.
 */
export const isInAppBrowser = () =>
  /MicroMessenger|\b(?:Line|QQ|Snapchat)\/|__weibo__|BytedanceWebview|FBA[NV]|Instagram|Barcelona|Twitter for|KAKAOTALK/.test(
    navigator.userAgent,
  );
