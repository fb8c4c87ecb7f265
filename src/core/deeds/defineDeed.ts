declare const defined: unique symbol;

/** Only `defineDeed` makes one, so that no screen gives a deed a name of its own. */
export type DeedName = string & { readonly [defined]: true };

export interface DeedPlan<Order, Receipt, Means = never> {
  /** What it concerns, such as a room's id, if each has a deed of its own. The device keeps one for each user. */
  subject?: string;
  /**
   * Throws unless it is done. The backend must answer a repeated key with the first result. `means` is what the device
   * does not keep, such as a code or a file: it lacks when a deed that was done is only asked for its receipt.
   */
  act(order: Order, key: string, means?: Means): Promise<Receipt>;
  /** What makes two orders the same, unless all of it does: not the words of a screen, nor where it was open. */
  terms?(order: NoInfer<Order>): unknown;
  /** Follows whichever screen it was begun on, and may come twice. The deed is kept until what this awaits is over. */
  follow?(receipt: NoInfer<Receipt>, order: NoInfer<Order>): unknown;
}

export interface Deed<Order, Receipt, Means = never> extends DeedPlan<Order, Receipt, Means> {
  readonly name: DeedName;
}

/**
 * What a user does once, whichever screens offer it. It stands in an `api.ts`, and gives the deed on a subject. An order is
 * plain data without secrets.
 */
export const defineDeed =
  <Subject extends unknown[], Order, Receipt, Means = never>(
    kind: string,
    plan: (...subject: Subject) => DeedPlan<Order, Receipt, Means>,
  ) =>
  (...about: Subject): Deed<Order, Receipt, Means> => {
    const deed = plan(...about);
    return { ...deed, name: `${kind}:${deed.subject ?? ""}` as DeedName };
  };
