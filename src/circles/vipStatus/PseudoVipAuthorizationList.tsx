/*
 * Lists the active authorizations a user has given, shows how many of the cap are used, and lets
 * them add or cancel one. The list comes from the protégés query; a cancellation asks for
 * confirmation, calls the backend and then reloads that query. Adding goes through a separate
 * button component that opens the dialog and is present only when the authorizer has a level to
 * grant.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { UserPlus, UsersRound, X } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { useDeed } from "@/core/deeds/useDeed";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { confirm } from "@/ui/overlays/confirm";
import { AuthorizePseudoVipDialog } from "./AuthorizePseudoVipDialog";
import { cancelAuthorization, protegesQuery, vipAuthorization } from "./api";
import { levelName } from "./pseudoLevels";
import { refusals, textRule, texts } from "./texts";
import type { Authorizer } from "./useAuthorizeProtege";

/**
 * Needs a complete `Authorizer`, so it can be mounted only where a grant level is known. The
 * dialog is mounted anew at each opening, and so starts with an empty number and no earlier
 * verification.
 */
function AuthorizeButton({ authorizer, disabled }: { authorizer: Authorizer; disabled: boolean }) {
  const t = useText(textRule);
  const [isAuthorizing, setAuthorizing] = useState(false);
  // The last one that the cap allows bars the way to the dialog.
  useDeed(vipAuthorization(authorizer.userId, authorizer.grantLevel), {
    refusals,
    onDone: () => toast.success(t(texts.authorized)),
  });
  return (
    <>
      <Button size="sm" icon={UserPlus} disabled={disabled} onClick={() => setAuthorizing(true)}>
        {t(texts.authorize)}
      </Button>
      {isAuthorizing && (
        <AuthorizePseudoVipDialog authorizer={authorizer} onClose={() => setAuthorizing(false)} />
      )}
    </>
  );
}

/**
 * The `Omit` half keeps `userId` and `cap` required, and the `Partial` half gives `grantLevel`
 * back as optional. The intersection therefore accepts the page's object even when the level has
 * no entry in the grant table.
 */
interface PseudoVipAuthorizationListProps {
  /** Without a level to grant, they can only cancel. */
  authorizer: Omit<Authorizer, "grantLevel"> & Partial<Authorizer>;
}

export function PseudoVipAuthorizationList({ authorizer }: PseudoVipAuthorizationListProps) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  // Taken out so that the truthiness check below narrows it to a string; spreading it back over
  // `authorizer` then satisfies the button's stricter type.
  const { grantLevel } = authorizer;
  const proteges = useQuery(protegesQuery(authorizer.userId));
  // Undefined until the list has loaded, which the badge shows as a dash. The button reads that as
  // 0. With a cap of 15, 14 rows leave the button enabled and 15 disable it.
  const count = proteges.data?.length;

  // One mutation serves all the rows, so while one cancellation is pending the cancel button of
  // every row is disabled.
  const cancellation = useMutation({
    mutationFn: (id: string) => cancelAuthorization(authorizer.userId, id),
    onSuccess: () => toast.success(t(texts.cancelled)),
    onError: (error) => toast.error(explainFailure(error, refusals)),
    // Runs after a failure too: a refusal such as `authorization_not_active` means that the list
    // on screen is out of date. If the reload returns a promise, the mutation stays pending until
    // it settles, which keeps the cancel buttons disabled until then.
    onSettled: () => reloadQueries(protegesQuery(authorizer.userId).queryKey),
  });

  // Nothing is sent until the confirmation resolves to a truthy answer; otherwise the
  // authorization stays as it is.
  async function askToCancel(id: string) {
    const answers = { confirmLabel: t(texts.cancelNow), cancelLabel: t(texts.keep) };
    if (await confirm({ title: t(texts.confirmCancel), ...answers, danger: true })) cancellation.mutate(id);
  }

  return (
    <Section
      title={
        <span className="flex items-center gap-2">
          {t(texts.authorizations)}
          <Badge variant="secondary">{`${count ?? "—"} / ${authorizer.cap}`}</Badge>
        </span>
      }
      action={
        grantLevel && (
          <AuthorizeButton
            authorizer={{ ...authorizer, grantLevel }}
            disabled={(count ?? 0) >= authorizer.cap}
          />
        )
      }
    >
      <ListGroup>
        <QueryView query={proteges} empty={<EmptyPast icon={UsersRound} title={t(texts.none)} />}>
          {(rows) =>
            rows.map(({ id, protege, authorized_pseudo_level, expires_at }) => (
              <ListRow
                key={id}
                truncate
                leading={<UserAvatar src={protege?.avatar_url} name={protege?.display_name} />}
                title={protege?.display_name || protege?.zumi_number}
                description={t(texts.until(formatDate(expires_at, "date")))}
                value={<Badge variant="warning">{levelName(authorized_pseudo_level).zh}</Badge>}
                trailing={
                  <IconButton
                    label={t(texts.cancelAuthorization)}
                    icon={X}
                    size="sm"
                    disabled={cancellation.isPending}
                    onClick={() => askToCancel(id)}
                  />
                }
              />
            ))
          }
        </QueryView>
      </ListGroup>
    </Section>
  );
}
