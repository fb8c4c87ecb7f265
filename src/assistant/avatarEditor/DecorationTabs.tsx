/*
 * Offers the halos as a grid and the effects as a list, and draws the ring that the halo tiles
 * share with the editor's preview. The tabs hold no selection of their own: they mark `selectedId`
 * and report clicks to the editor.
 */
import { clsx } from "clsx";
import { Lock } from "lucide-react";
import { useText } from "@/core/language/useText";
import { EFFECTS, HALOS, type HaloOption } from "./decorations";
import { OptionCard, OptionGrid } from "./OptionCard";

/**
 * A plain round ring looks the same at every angle, so the spinning one gets a transparent top
 * edge. It needs the important mark to win over the inline border color.
 */
const ANIMATIONS = { pulse: "animate-pulse", spin: "animate-spin border-t-transparent!" };

/** A glowing ring along the edge of its parent. The hairline keeps a white one visible on a light page. */
export function HaloRing({ color, animation }: Pick<HaloOption, "color" | "animation">) {
  // The ring fills its nearest positioned ancestor. The glow appends an alpha pair to the color,
  // so `color` must be six-digit hex: #ffffff becomes #ffffff80, about half opaque.
  return (
    <span
      className={clsx(
        "absolute inset-0 rounded-full border-3 light:outline light:outline-line-strong",
        animation && ANIMATIONS[animation],
      )}
      style={{ borderColor: color, boxShadow: `0 0 14px ${color}80` }}
    />
  );
}

interface TabProps {
  selectedId: string;
  onSelect: (id: string) => void;
}

export function HaloTab({ selectedId, onSelect }: TabProps) {
  const t = useText();
  return (
    <OptionGrid>
      {HALOS.map((halo) => (
        <OptionCard
          key={halo.id}
          name={t(halo.name)}
          price={halo.price}
          selected={halo.id === selectedId}
          onSelect={() => onSelect(halo.id)}
          picture={
            <span className="relative my-1 grid size-12 place-items-center">
              <HaloRing {...halo} />
              {halo.price && <Lock aria-hidden className="size-4" />}
            </span>
          }
        />
      ))}
    </OptionGrid>
  );
}

/**
 * Effects have no drawing here, so a row's picture is just the lock, and only when there is a
 * price.
 */
export function EffectsTab({ selectedId, onSelect }: TabProps) {
  const t = useText();
  return (
    <div className="-m-1 grid max-h-[45dvh] gap-2.5 overflow-y-auto p-1">
      {EFFECTS.map((effect) => (
        <OptionCard
          row
          key={effect.id}
          name={t(effect.name)}
          price={effect.price}
          picture={effect.price && <Lock aria-hidden className="size-4" />}
          selected={effect.id === selectedId}
          onSelect={() => onSelect(effect.id)}
        />
      ))}
    </div>
  );
}
