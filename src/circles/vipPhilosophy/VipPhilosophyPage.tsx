/*
 * Sets out the reasoning behind VIP as a principle card followed by three titled chapters: the
 * nevers, the path and the reason. All of its content is fixed wording, so it runs no query.
 */
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Card, CardTitle } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { PrincipleCard } from "../vip/PrincipleCard";
import { texts as vipTexts } from "../vip/texts";
import { textRule, texts } from "./texts";

/**
 * Gives the chapters a common frame; the title is set in the foreground colour against the muted
 * body.
 */
function Chapter({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card className="flex flex-col gap-2 text-muted text-sm">
      <CardTitle className="text-fg">{title}</CardTitle>
      {children}
    </Card>
  );
}

/**
 * PrincipleCard gets no link rule here, which leaves out its link to this same page. The English
 * wording serves as the React key for nevers and steps, so it must be unique within each list.
 */
export default function VipPhilosophyPage() {
  const t = useText(textRule);
  return (
    <Page title={t(texts.title)} backFallback="/home/vip">
      <PrincipleCard title={t(vipTexts.principle)}>{t(texts.anchor)}</PrincipleCard>
      <Chapter title={t(texts.threeNevers)}>
        <ul className="flex list-disc flex-col gap-2 pl-4">
          {texts.nevers.map((never) => (
            <li key={never.en}>{t(never)}</li>
          ))}
        </ul>
      </Chapter>
      <Chapter title={t(texts.path)}>
        {texts.steps.map(({ rung, needs }) => (
          <p key={rung.en}>
            <strong className="font-semibold text-warning">{t(rung)}</strong>
            {t(needs)}
          </p>
        ))}
      </Chapter>
      <Chapter title={t(texts.why)}>
        <p>{t(texts.because)}</p>
      </Chapter>
      <p className="text-center text-subtle text-xs">{t(texts.footer)}</p>
    </Page>
  );
}
