import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const QA_POLL_MS = 4000;
const MOST_SHOWN = 50;

export const clustersQuery = (sessionId: string) =>
  queryOptions({
    queryKey: ["question-clusters", sessionId],
    queryFn: () =>
      unwrap(
        supabase
          .from("act_qa_clusters")
          .select("id, representative_question, question_count, is_public")
          .eq("session_id", sessionId)
          .order("question_count", { ascending: false })
          // A large class has more than fit, and its host would never see the later ones.
          .order("created_at", { ascending: false })
          .limit(MOST_SHOWN),
      ),
    // Those that as many have asked stand in the order in which they came.
    select: (clusters) =>
      clusters
        .map(({ question_count, ...cluster }) => ({ ...cluster, people: question_count ?? 0 }))
        .reverse()
        .sort((one, other) => other.people - one.people),
    refetchInterval: QA_POLL_MS,
  });

/** The user's own questions and the promoted ones, each once however many have asked it. */
export const questionsQuery = (sessionId: string) =>
  queryOptions({
    queryKey: ["questions", sessionId],
    queryFn: () =>
      unwrap(
        supabase
          .from("act_qa_pool")
          .select("id, cluster_id, question_text, created_at")
          .eq("session_id", sessionId)
          .order("created_at", { ascending: false })
          .limit(MOST_SHOWN),
      ),
    select: (rows) =>
      rows.filter((row) => row === rows.find(({ cluster_id }) => cluster_id === row.cluster_id)),
    refetchInterval: QA_POLL_MS,
  });

export const submitQuestion = (session_id: string, question: string) =>
  unwrap(callApi("qa-submit", { session_id, question }));

export const promoteCluster = (cluster_id: string) => unwrap(callApi("qa-promote", { cluster_id }));
