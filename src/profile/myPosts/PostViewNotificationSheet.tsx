/*
 * Shows a bell on a post and a sheet that sets how its view counts are reported. The settings
 * shown come from the post itself, not from local state. Each change is saved at once, and the
 * reload of the list then brings the new values back, so the Done button only closes the sheet.
 */
import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Bell, BellRing } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { IconButton } from "@/ui/actions/IconButton";
import { Switch } from "@/ui/forms/Switch";
import { Section } from "@/ui/frame/Section";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { type MyPost, reloadMyPosts, saveViewSubscription, type ViewSubscription } from "./api";
import { textRule, texts, viewNotifyFrequencies, viewNotifyWindows } from "./texts";

/**
 * Stands in for a post without a subscription, in the shape of a stored one. It is written only
 * when the user changes something, and its codes must match the options in the texts.
 */
const UNSUBSCRIBED = { active: false, window_code: "1d", frequency: "daily", expires_at: null };

/**
 * Each field name is used three ways: as a key of the subscription, as a key of texts for the
 * heading, and as the field to save. "as const" keeps the names literal, so that the types allow
 * this.
 */
const CHOICES = [
  { field: "window_code", options: viewNotifyWindows },
  { field: "frequency", options: viewNotifyFrequencies },
] as const;

/** A post's bell, and the sheet in which its author asks My AI for view counts. */
export function PostViewNotificationSheet({
  post,
  triggerClassName,
}: {
  post: MyPost;
  triggerClassName: string;
}) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const [open, setOpen] = useState(false);
  const subscription = post.post_view_subscriptions[0] ?? UNSUBSCRIBED;
  const { active, expires_at } = subscription;

  const save = useMutation({
    // Every save sends a complete setting. Tapping a chip also turns notifications on: "1w" on a
    // post without a subscription saves active true, "1w" and "daily".
    mutationFn: (next: ViewSubscription) => saveViewSubscription(post, next),
    // The post's id as toast id makes a later success replace the earlier one instead of stacking
    // up.
    onSuccess: (_, next) => toast.success(t(next.active ? texts.enabled : texts.disabled), { id: post.id }),
    onError: (error) => toast.error(explainFailure(error)),
    onSettled: reloadMyPosts,
  });

  return (
    <>
      <IconButton
        size="sm"
        label={t(texts.bell)}
        title={t(texts.bellHint)}
        icon={active ? BellRing : Bell}
        className={clsx(triggerClassName, active ? "bg-accent" : "bg-scrim")}
        onClick={() => setOpen(true)}
      />
      <BottomSheet
        open={open}
        onOpenChange={setOpen}
        title={t(texts.sheetTitle)}
        description={t(texts.sheetNote)}
        footer={<Button onClick={() => setOpen(false)}>{t(texts.done)}</Button>}
      >
        <Switch
          label={t(texts.notifyMe)}
          description={t(
            active && expires_at ? texts.expires(formatDate(expires_at, "mediumDate")) : texts.defaults,
          )}
          checked={active}
          disabled={save.isPending}
          onCheckedChange={(on) => save.mutate({ ...subscription, active: on })}
        />
        {CHOICES.map(({ field, options }) => (
          <Section key={field} title={t(texts[field])}>
            <div className="grid grid-cols-3 gap-2">
              {options.map((option) => (
                <Chip
                  key={option.code}
                  selected={option.code === subscription[field]}
                  disabled={save.isPending}
                  onClick={() => save.mutate({ ...subscription, active: true, [field]: option.code })}
                >
                  {t(option)}
                </Chip>
              ))}
            </div>
          </Section>
        ))}
      </BottomSheet>
    </>
  );
}
