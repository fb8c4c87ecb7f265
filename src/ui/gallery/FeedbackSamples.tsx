/*
 * Shows how the kit tells of notices, progress, waiting, emptiness and failure. Everything stands
 * still in its state, so nothing here loads, fails or advances: the progress stays at 64, and the
 * retry of the error sample answers with a toast instead of a new read.
 */
import { MessagesSquare } from "lucide-react";
import { toast } from "sonner";
import { Alert, AlertDescription, AlertTitle } from "../content/Alert";
import { ListGroup } from "../content/ListRow";
import { Progress } from "../content/Progress";
import { EmptyState } from "../frame/EmptyState";
import { ErrorState } from "../frame/ErrorState";
import { LoadingState } from "../frame/LoadingState";
import { Section } from "../frame/Section";
import { Spinner } from "../frame/Spinner";

export function FeedbackSamples() {
  // The loading, empty and error states are given less or more `py-*` here through `className`,
  // since they share one list group and none of them fills a page.
  return (
    <Section title="Feedback">
      <Alert>Calls are translated as you speak.</Alert>
      <Alert variant="warning">Your daily limit is nearly used.</Alert>
      <Alert variant="destructive">
        <AlertTitle>Not enough Quon</AlertTitle>
        <AlertDescription>You need 120 more to send this.</AlertDescription>
      </Alert>
      <Progress label="Upload" value={64} />
      <div className="flex items-center gap-4">
        <Spinner size="lg" />
        <Spinner />
        <Spinner size="sm" />
      </div>
      <ListGroup>
        <LoadingState />
        <LoadingState label="Confirming the payment" className="py-5" />
        <EmptyState
          icon={MessagesSquare}
          title="No chats yet"
          description="Say hello to someone."
          className="py-6"
        />
        <ErrorState onRetry={() => toast("Trying again")} className="py-6" />
      </ListGroup>
    </Section>
  );
}
