/** Another window waits for its turn, and gets it at the latest when this one closes. */
export const inOneWindow = (name: string, work: () => Promise<void>) =>
  "locks" in navigator ? navigator.locks.request(name, work) : work();
