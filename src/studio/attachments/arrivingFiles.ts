import { observable } from "@/core/async/observable";
import { useObservable } from "@/core/async/useObservable";

interface Arrival {
  taskId: string;
  hasArrived: Promise<boolean>;
}

/** The files that are on their way to a task. Nothing is made for it without them. */
const arriving = observable<Arrival[]>([]);

/** An upload that gives false, or fails, has lost its file. */
export function noteArrival<Result>(taskId: string, upload: Promise<Result>): Promise<Result> {
  const hasArrived = upload.then(
    (result) => result !== false,
    () => false,
  );
  const arrival = { taskId, hasArrived };
  arriving.set([...arriving.get(), arrival]);
  void hasArrived.then(() => arriving.set(arriving.get().filter((other) => other !== arrival)));
  return upload;
}

/** Waits for those files, and answers whether all have arrived. */
export async function filesArrived(taskId: string): Promise<boolean> {
  const awaited = arriving.get().filter((arrival) => arrival.taskId === taskId);
  return !(await Promise.all(awaited.map(({ hasArrived }) => hasArrived))).includes(false);
}

export const useFilesArriving = (taskId: string): boolean =>
  useObservable(arriving).some((arrival) => arrival.taskId === taskId);
