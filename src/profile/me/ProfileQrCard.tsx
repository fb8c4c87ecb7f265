/*
 * Draws the QR code by which others add this user, with the number in plain text below it. The
 * code holds a link to the app's add-friend page.
 */
import { useText } from "@/core/language/useText";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { QrCode } from "@/ui/content/QrCode";
import { texts } from "./texts";

export default function ProfileQrCard({ zumiNumber }: { zumiNumber: string }) {
  const caption = useText("zhOnly")(texts.scanToAdd);
  // Encoding keeps the number one query value: "a&b" becomes "a%26b", where a bare "&" would end u
  // early.
  const link = `${WEB_APP_ORIGIN}/home/add-friend?u=${encodeURIComponent(zumiNumber)}`;
  return (
    <figure className="flex animate-fade-in flex-col items-center gap-3">
      <div className="relative">
        <QrCode value={link} label={caption} size={160} />
        {/* The code's error correction makes up for the modules that the logo hides. */}
        <img src="/zumi-logo-icon.png" alt="" className="absolute inset-0 m-auto size-8 bg-white p-0.5" />
      </div>
      <figcaption className="text-center">
        <span className="block text-muted text-sm">{caption}</span>
        <span className="font-mono">{zumiNumber}</span>
      </figcaption>
    </figure>
  );
}
