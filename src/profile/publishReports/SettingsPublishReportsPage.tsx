/*
 * Lists the report presets and saves the one that is tapped. The stored id comes from a query,
 * while a tap is held in local state at once and wins over the stored id when a row is marked.
 * Saving needs an account; without one the tap leads to a request to sign in.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { Check } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { reportPresetQuery, saveReportPreset } from "./api";
import { describeNodes, type Preset, PUBLISH_REPORT_PRESETS } from "./presets";
import { textRule, texts } from "./texts";

export default function SettingsPublishReportsPage() {
  const t = useText(textRule);
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();
  const stored = useQuery(reportPresetQuery(accountId));
  // Undefined until the first tap, so that the stored id decides which row is marked.
  const [chosen, setChosen] = useState<string>();
  const save = useMutation({
    mutationFn: ({ userId, preset }: { userId: string; preset: Preset }) => saveReportPreset(userId, preset),
    onSuccess: () => toast.success(t(texts.saved)),
    onError: (error) => toast.error(t(texts.saveFailed(explainFailure(error)))),
  });

  function choose(preset: Preset) {
    setChosen(preset.id);
    // The id is passed along with the preset, because only this check has ruled out null for it.
    if (accountId) save.mutate({ userId: accountId, preset });
    else askToSignIn(t(texts.signInFirst));
  }

  return (
    <Page title={t(texts.title)} backFallback="/home/settings">
      <p className="text-muted text-sm">{t(texts.note)}</p>
      <ListGroup>
        <QueryView query={stored}>
          {(storedId) =>
            PUBLISH_REPORT_PRESETS.map((preset) => {
              // With "low" stored and "high" tapped, this compares against "high", so the mark
              // moves before the save has ended.
              const selected = preset.id === (chosen ?? storedId);
              return (
                <ListRow
                  key={preset.id}
                  truncate
                  icon={preset.icon}
                  tone={selected ? "accent" : "neutral"}
                  title={t(preset)}
                  description={describeNodes(preset.nodes) || t(texts.noReports)}
                  value={selected && <Check aria-hidden className="size-5 text-accent" />}
                  selected={selected}
                  disabled={save.isPending}
                  onClick={() => choose(preset)}
                />
              );
            })
          }
        </QueryView>
      </ListGroup>
    </Page>
  );
}
