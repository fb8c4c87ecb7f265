import { type QueryKey, type UseQueryOptions, useQuery } from "@tanstack/react-query";
import { useEffect, useRef } from "react";
import { type ChatTask, draftText } from "../tasks/chatTask";

/**
 * A task's project. Once the task has moved on the chat shows the outcome, and so must the panel, without waiting for the
 * project's next read.
 */
export function useProject<Project, Key extends QueryKey>(
  query: UseQueryOptions<Project, Error, Project, Key>,
  task: ChatTask,
) {
  const project = useQuery(query);
  const phase = draftText(task, "status_phase");
  const shownPhase = useRef(phase);
  const { refetch } = project;
  useEffect(() => {
    if (shownPhase.current === phase) return;
    shownPhase.current = phase;
    void refetch();
  }, [phase, refetch]);
  return project;
}
