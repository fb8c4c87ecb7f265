import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { formatUsd } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Slider } from "@/ui/forms/Slider";
import { Switch } from "@/ui/forms/Switch";
import { QueryView } from "@/ui/frame/QueryView";
import { type DelegateRules, delegateRulesQuery, saveDelegateRules } from "../api";
import { EntryList } from "../EntryList";
import { SaveButton } from "../SaveButton";
import { SettingCard } from "../SettingCard";
import { settingsTexts } from "../texts";
import { texts } from "./texts";

interface DelegateTabProps {
  userId: string | null;
  walletAvailableUsd: number;
}

export function DelegateTab(props: DelegateTabProps) {
  const rules = useQuery(delegateRulesQuery(props.userId));
  return <QueryView query={rules}>{(stored) => <DelegateForm {...props} stored={stored} />}</QueryView>;
}

function DelegateForm({ userId, walletAvailableUsd, stored }: DelegateTabProps & { stored: DelegateRules }) {
  const t = useText();
  const rules = useDraft(stored);
  const { draft, edit } = rules;
  const percent = draft.wallet_threshold_pct;
  const setKeywords = (forbidden_keywords: string[]) => edit({ forbidden_keywords });
  const [typed, setTyped] = useState("");

  /** Whoever saves with a word in the field, not added yet, wants no mail with that answered. */
  function toSave() {
    const { edited, read } = rules.toSave(draft);
    const keyword = typed.trim();
    if (!keyword || draft.forbidden_keywords.includes(keyword)) return { edited, read };
    return {
      edited: { ...edited, forbidden_keywords: [...draft.forbidden_keywords, keyword] },
      read: { ...read, forbidden_keywords: rules.read.forbidden_keywords },
    };
  }

  return (
    <>
      <Card className="flex flex-col gap-3">
        <Switch
          label={t(texts.enable)}
          description={t(texts.enableNote)}
          checked={draft.enabled}
          onCheckedChange={(enabled) => edit({ enabled })}
        />
        <p className="text-muted text-sm">{t(texts.answer)}</p>
        {/* The button is out of sight here, and a switch that reads "off" lets My AI go on answering. */}
        {userId && draft.enabled !== stored.enabled && (
          <Alert variant="warning">{t(settingsTexts.unsaved)}</Alert>
        )}
      </Card>
      <SettingCard title={t(texts.threshold)} figure={`${percent}%`} note={t(texts.thresholdNote)}>
        <Slider
          label={t(texts.threshold)}
          max={100}
          step={5}
          value={percent}
          onValueChange={(wallet_threshold_pct) => edit({ wallet_threshold_pct })}
        />
        <Card variant="inset" padding="sm">
          <DetailList>
            <Detail label={t(texts.available)}>{formatUsd(walletAvailableUsd, "balance")}</Detail>
            <Detail label={t(texts.percentage)}>{percent}%</Detail>
            <Detail label={t(texts.cap)}>
              <span className="text-accent">{formatUsd((walletAvailableUsd * percent) / 100, "cents")}</span>
            </Detail>
          </DetailList>
        </Card>
      </SettingCard>
      <SettingCard title={t(texts.keywords)} note={t(texts.keywordsNote)}>
        <EntryList
          entries={draft.forbidden_keywords}
          typed={typed}
          setTyped={setTyped}
          tone="warning"
          placeholder={t(texts.addKeyword)}
          onAdd={(entries) => {
            setKeywords(entries);
            return true;
          }}
          onRemove={setKeywords}
        />
      </SettingCard>
      <ConflictNotice
        draft={rules}
        labels={{
          enabled: t(texts.enable),
          wallet_threshold_pct: t(texts.threshold),
          forbidden_keywords: t(texts.keywords),
        }}
      />
      <SaveButton
        userId={userId}
        save={async (id) => {
          await saveDelegateRules(id, toSave());
          setTyped((now) => (now === typed ? "" : now));
        }}
        queryKey={delegateRulesQuery(userId).queryKey}
        onSaved={rules.saved}
      />
    </>
  );
}
