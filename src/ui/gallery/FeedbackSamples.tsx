import { MessagesSquare } from "lucide-react";
import { toast } from "sonner";
import { Alert, AlertDescription, AlertTitle } from "../Alert";
import { EmptyState } from "../EmptyState";
import { ErrorState } from "../ErrorState";
import { ListGroup } from "../ListRow";
import { LoadingState } from "../LoadingState";
import { Progress } from "../Progress";
import { Section } from "../Section";
import { SkeletonRows } from "../Skeleton";
import { Spinner } from "../Spinner";

export function FeedbackSamples() {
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
        <SkeletonRows count={2} />
        <LoadingState label="Loading chats" className="py-5" />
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
