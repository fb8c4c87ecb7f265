/*
 * Offers what to do next on the profile page: a guest is asked to register or sign in, while a
 * signed-in user may get one identity prompt and gets two assistant tiles. The page chooses
 * between the guest card and the other two. Which prompt appears follows from the `standing`
 * passed in.
 */
import { clsx } from "clsx";
import { Link } from "react-router";
import { KYC_PATHS } from "@/accounts/identity/paths";
import { signInWanted } from "@/core/auth/signInWanted";
import { useExpectedRows } from "@/core/cache/useExpectedRows";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card, CardDescription, CardTitle } from "@/ui/content/Card";
import { needsKycPrompt } from "./standing";
import { textRule, texts } from "./texts";
import type { Standing } from "./useStanding";

/**
 * Registering is a link, but signing in merely sets the shared `signInWanted` flag; this card does
 * not navigate for it.
 */
export function GuestCard() {
  const t = useText(textRule);
  return (
    <Card className="flex flex-col gap-1">
      <CardTitle>{t(texts.browsingAsGuest)}</CardTitle>
      <CardDescription>{t(texts.registerToUnlock)}</CardDescription>
      <ButtonLink to="/register" className="mt-3">
        {t(texts.register)}
      </ButtonLink>
      <Button variant="ghost" onClick={() => signInWanted.set(true)}>
        {t(texts.signIn)}
      </Button>
    </Card>
  );
}

/**
 * Spreading the texts puts title, note and action beside the looks, so `KycPrompt` reads one flat
 * object. `as const` keeps `tone` a literal that fits the badge's variants.
 */
const PROMPTS = {
  creator: {
    ...texts.creatorPrompt,
    emoji: "💰",
    tone: "warning",
    colours: "border-warning/30 bg-warning-soft",
  },
  biometric: {
    ...texts.biometricPrompt,
    emoji: "🔐",
    tone: "danger",
    colours: "border-danger/30 bg-danger-soft",
  },
} as const;

/**
 * Undefined means that the status is not known yet, an empty list that no prompt is due; the two
 * must stay distinct for `useExpectedRows`. If a prompt is due, a user with a bound biometric gets
 * `creator`, any other gets `biometric`.
 */
function promptOf({ kycStatus, biometricBound }: Standing): (keyof typeof PROMPTS)[] | undefined {
  if (!kycStatus) return undefined;
  return needsKycPrompt(kycStatus) ? [biometricBound ? "creator" : "biometric"] : [];
}

export function KycPrompt({ standing }: { standing: Standing }) {
  const t = useText(textRule);
  // At most one prompt is ever due, so the first entry is enough.
  const [name] = useExpectedRows("kyc_prompt", promptOf(standing));
  if (!name) return null;

  // Any name other than `creator` falls back to the biometric prompt, so the lookup cannot miss.
  const { emoji, title, note, action, tone, colours } = PROMPTS[name === "creator" ? name : "biometric"];
  return (
    <Link
      to={KYC_PATHS.hub}
      className={clsx("flex items-center gap-3 rounded-card border px-4 py-3", colours)}
    >
      <span aria-hidden className="text-2xl">
        {emoji}
      </span>
      <span className="min-w-0 flex-1">
        <span className="block font-semibold text-sm">{t(title)}</span>
        <span className="block text-muted text-xs">{t(note)}</span>
      </span>
      <Badge variant={tone} className="bg-surface">
        {t(action)}
      </Badge>
    </Link>
  );
}

/**
 * `to` doubles as the React key, so two tiles must not share a path.
 */
const TILES = [
  { to: "/home/profile/avatar", title: texts.avatar, note: texts.avatarNote },
  { to: "/voice-clone-record", title: texts.voice, note: texts.voiceNote },
];

export function AssistantTiles() {
  const t = useText(textRule);
  return (
    <div className="grid grid-cols-2 gap-3">
      {TILES.map(({ to, title, note }) => (
        <Link key={to} to={to} className="rounded-card">
          <Card className="h-full py-3 transition hover:border-accent/50">
            <p className="font-semibold text-sm">{t(title)}</p>
            <p className="mt-0.5 text-muted text-xs">{t(note)}</p>
          </Card>
        </Link>
      ))}
    </div>
  );
}
