import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";

type Orchestrator = "microfilm-orchestrator" | "image-orchestrator" | "ppt-orchestrator";

/** Has the server go on with a project now, and not only when its job comes round. */
async function hurryProject(orchestrator: Orchestrator, project_id: string) {
  const action = orchestrator === "ppt-orchestrator" ? "start" : "advance";
  const { error } = await callApi(orchestrator, { project_id, action });
  if (error) console.warn("[studio/projects] hurrying a project failed:", error);
}

export const isOver = (project?: { status: string } | null) =>
  project?.status === "done" || project?.status === "failed";

interface Followed<Project> {
  id: string | null;
  read: (id: string) => Promise<Project>;
  orchestrator: Orchestrator;
  /** The statuses in which the server works on it. Each read then also hurries it on. */
  madeIn: string[];
  pollMs: number;
}

/** A film, a picture or a deck, read again and again until it is over. */
export function projectQuery<Project extends { status: string }>({
  id,
  read,
  orchestrator,
  madeIn,
  pollMs,
}: Followed<Project>) {
  async function follow(id: string) {
    const project = await read(id);
    if (madeIn.includes(project.status)) void hurryProject(orchestrator, id);
    return project;
  }
  return queryOptions({
    queryKey: [orchestrator, id],
    queryFn: id ? () => follow(id) : skipToken,
    refetchInterval: ({ state }) => !isOver(state.data) && pollMs,
    refetchIntervalInBackground: true,
  });
}
