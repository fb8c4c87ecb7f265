import { observable } from "@/core/async/observable";
import { useObservable } from "@/core/async/useObservable";
import { withTimeout } from "@/core/async/withTimeout";

/** A long film may take many, and a lost connection is not always noticed. */
const LONGEST_WAIT_MS = 60_000;

interface Arrival {
  /** A task's id, or a chat's. */
  target: string;
  hasArrived: Promise<boolean>;
}

/** The files that are on their way to a task or a chat. Nothing is made without those that it is to be made from. */
const arriving = observable<Arrival[]>([]);

/** An upload that gives false, fails or takes too long counts as lost, and nothing waits for it any more. */
export function noteArrival<Result>(target: string, upload: Promise<Result>): Promise<Result> {
  const hasArrived = withTimeout(upload, LONGEST_WAIT_MS, false).then(
    (result) => result !== false,
    () => false,
  );
  const arrival = { target, hasArrived };
  arriving.set([...arriving.get(), arrival]);
  void hasArrived.then(() => arriving.set(arriving.get().filter((other) => other !== arrival)));
  return upload;
}

/** Waits for those files, and answers whether all have arrived. */
export async function filesArrived(target: string): Promise<boolean> {
  const awaited = arriving.get().filter((arrival) => arrival.target === target);
  return !(await Promise.all(awaited.map(({ hasArrived }) => hasArrived))).includes(false);
}

export const useFilesArriving = (taskId: string): boolean =>
  useObservable(arriving).some((arrival) => arrival.target === taskId);
