/*
 * Edits a season's lucky draw settings and runs the draw itself. The inputs, the prize editors and
 * the actions share one season draft, which luckyRecordOf converts when the admin saves or draws.
 * A draw passes the canSend check and a confirmation before it reaches the deed, and the arena is
 * reloaded after success and refusal alike. Without a configId the fields still appear, but a
 * notice takes the place of the actions.
 */
import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { adminFailure, adminRefusals } from "@/core/admin/adminFailure";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Section } from "@/ui/frame/Section";
import { confirm } from "@/ui/overlays/confirm";
import { reloadArena } from "../../season/api";
import { formatMoney } from "../../season/figures";
import { saveArenaConfig } from "../season/api";
import { ConfigInput, ConfigSwitch, FieldCard, useSeasonDraft } from "../season/ConfigFields";
import { saveRefusals } from "../season/texts";
import { useSeasonSave } from "../season/useSeasonSave";
import { texts as consoleTexts } from "../texts";
import { luckyDraw, newestDrawQuery } from "./api";
import { luckyRecordOf } from "./luckyForm";
import { PrizeAmountsEditor, PrizesEditor } from "./PrizeEditors";
import { drawRefusals, texts } from "./texts";

export function LuckyDrawConfigPanel({ configId }: { configId: string | undefined }) {
  const t = useText();
  return (
    <>
      <Section title={t(texts.title)} description={t(texts.onlyShown)}>
        <FieldCard>
          <ConfigSwitch name="lucky_draw_enabled" on={t(texts.on)} off={t(texts.off)} />
          <ConfigInput name="lucky_ticket_price" placeholder="20.00" />
          <ConfigInput name="lucky_prize_pool_pct" placeholder="10" />
          <ConfigInput name="lucky_draw_count" placeholder="1" />
          <ConfigInput name="lucky_max_tickets_per_user" placeholder="0" />
          <ConfigInput name="lucky_draw_date" type="datetime-local" />
        </FieldCard>
      </Section>
      <PrizeAmountsEditor />
      <PrizesEditor />
      {configId ? <LuckyActions configId={configId} /> : <Alert>{t(texts.noSeason)}</Alert>}
    </>
  );
}

/** Whoever wins after the last amount wins that amount as well. */
function promisedIn(winners: number, amounts: number[]) {
  // An empty list gives a last amount of 0, so the total is 0 however many winners there are.
  const [last = 0] = amounts.slice(-1);
  const listed = amounts.slice(0, winners);
  // With amounts 100 and 50, four winners are promised 150 + 2 × 50 = 250. A single winner is
  // promised 100, because the slice drops amounts beyond the number of winners.
  return listed.reduce((sum, amount) => sum + amount, 0) + (winners - listed.length) * last;
}

/** Both take the form as it stands: a draw needs no save before it. */
function LuckyActions({ configId }: { configId: string }) {
  const t = useText();
  const date = useFormatDate();
  const { draft, toSave, canSend } = useSeasonDraft();
  // Serves two ends: the time is shown to the operator and also sent along with the draw. The draw
  // button stays disabled during the first load so that it is known by then.
  const newest = useQuery(newestDrawQuery(configId));
  const saveLuckyConfig = useSeasonSave(texts.saved, () =>
    saveArenaConfig(configId, toSave(luckyRecordOf(draft))),
  );
  async function refuse(error: unknown) {
    const words = { ...adminRefusals, ...saveRefusals, ...drawRefusals };
    toast.error(withReason("Draw failed", explainFailure(await adminFailure(error), words)));
  }
  const draw = useDeed(luckyDraw(configId), {
    // A refusal may mean that the data on screen is out of date, so the arena is read again once
    // the reason has been shown.
    async onRefused({ error }) {
      await refuse(error);
      await reloadArena();
    },
    onDone(winners) {
      // A draw without winners is a completed call, not a refusal, so it arrives here and has to
      // be told apart by its count.
      if (winners === 0) toast.error(t(texts.noTickets));
      else toast.success(t(texts.drawn(winners)));
      return reloadArena();
    },
  });

  async function drawNow() {
    if (!canSend()) return;
    try {
      // Winners and amounts are read once, before the question, so the total the operator confirms
      // belongs to the very values that are sent, even if the draft changes meanwhile.
      const { lucky_draw_count: winners, lucky_prize_amounts: amounts } = luckyRecordOf(draft);
      const question = {
        title: t(texts.drawQuestion(winners)),
        description: t(texts.drawIsFinal(formatMoney(promisedIn(winners, amounts)))),
        confirmLabel: t(texts.draw),
        danger: true,
      };
      // The time comes from the render in which the button was clicked, so a draw made while the
      // dialog is open does not count as seen. It is undefined when the season has had no draw.
      if (await confirm(question)) draw.mutate({ winners, amounts, newest: newest.data?.at });
    } catch (error) {
      // Catches what is thrown while the form is converted or the question is asked. A failure of
      // the draw itself goes to onRefused, since mutate does not throw it.
      void refuse(error);
    }
  }

  return (
    <>
      <Button variant="soft" loading={saveLuckyConfig.isPending} onClick={() => saveLuckyConfig.mutate()}>
        {t(saveLuckyConfig.isPending ? consoleTexts.saving : texts.save)}
      </Button>
      <Section title={t(texts.execute)} description={t(texts.executeNote)} className="border-t pt-5">
        {newest.data?.at && (
          <p className="px-1 text-muted text-sm">
            {t(texts.lastDraw(date(newest.data.at, "mediumDateTime")))}
          </p>
        )}
        <Button variant="danger-soft" disabled={newest.isLoading} loading={draw.isPending} onClick={drawNow}>
          {t(draw.isPending ? texts.drawing : texts.draw)}
        </Button>
      </Section>
    </>
  );
}
