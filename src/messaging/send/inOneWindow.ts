/** Another window waits for its turn, and gets it at the latest when this one closes. */
export const inOneWindow = <Result>(name: string, work: () => Promise<Result>): Promise<Result> =>
  "locks" in navigator ? navigator.locks.request(name, work) : work();
