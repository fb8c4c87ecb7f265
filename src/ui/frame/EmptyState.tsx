import { StateMessage, type StateMessageProps } from "./StateMessage";

/** Says that a read found nothing. The route walk looks for the mark while reads are failing. */
export function EmptyState(props: StateMessageProps) {
  return <StateMessage data-empty {...props} />;
}
