import { SignedOutState } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { ErrorState } from "@/ui/frame/ErrorState";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { useMyAIReadiness } from "../readiness/useMyAIReadiness";
import { AITaskRow } from "./AITaskRow";
import { AuthorizationSummary } from "./AuthorizationSummary";
import { BalanceCard } from "./BalanceCard";
import { type AITask, SAMPLE_AI_TASKS } from "./sampleTasks";
import { ThreeChecks } from "./ThreeChecks";
import { textRule, texts } from "./texts";
import { WalletActions } from "./WalletActions";

export default function WalletMyAIPage() {
  const t = useText(textRule);
  const { accountId, isReady } = useAuthReady();
  const readiness = useMyAIReadiness();
  const failed = [readiness.contract, readiness.auth, readiness.wallet].filter((read) => read.error);

  function content() {
    if (isReady && !accountId) return <SignedOutState />;
    if (failed.length > 0)
      return <ErrorState onRetry={() => Promise.all(failed.map((read) => read.retry()))} />;
    return (
      <div className="grid grid-cols-1 gap-6 @2xl:grid-cols-2 @2xl:gap-x-4">
        <BalanceCard wallet={readiness.wallet} className="@2xl:col-span-2" />
        <ThreeChecks readiness={readiness} />
        <WalletActions readiness={readiness} />
        <AuthorizationSummary {...readiness.auth} />
        <RecentTasks tasks={SAMPLE_AI_TASKS} />
      </div>
    );
  }

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/wallet"
      backLabel={t(texts.back)}
      width="wide"
      className="@container"
    >
      {content()}
    </Page>
  );
}

function RecentTasks({ tasks }: { tasks: AITask[] }) {
  const t = useText(textRule);
  return (
    <Section title={t(texts.recentTasks)} description={t(texts.samples)}>
      <ListGroup>
        {tasks.map((task) => (
          <AITaskRow key={task.id} task={task} />
        ))}
        {tasks.length === 0 && <EmptyState title={t(texts.noTasks)} />}
      </ListGroup>
    </Section>
  );
}
