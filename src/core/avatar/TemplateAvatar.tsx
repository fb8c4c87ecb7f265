/*
 * Draws a built-in avatar as one inline SVG from a template's two disc colours, accent colour and
 * emoji. The shapes are laid out on a fixed square that the view box scales to the shown size.
 * They are painted from back to front: disc and glow, body and head, eyes, then the emoji's disc
 * with the hands over its rim, so moving an element changes what it covers.
 */
import { useId } from "react";
import type { AvatarTemplate } from "./templates";

/** The side of the square in which the picture is drawn, whatever size it is shown at. */
const SIDE = 100;
/**
 * Mirrored about the middle, x = 50. Each value is also its eye's React key, so the two must
 * differ.
 */
const EYES_X = [35, 65];
/**
 * Fills the face plate, tints the disc behind the emoji and, faintly, outlines the shell.
 */
const VISOR = "#11121c";

interface TemplateAvatarProps {
  template: AvatarTemplate;
  /** In pixels, unless `className` sizes the picture. */
  size?: number;
  /**
   * A size set here by CSS overrides the width and height attributes, but the disc's margin still
   * follows `size`.
   */
  className?: string;
}

/**
 * A built-in avatar: a small robot that holds the template's emoji. It is decorative: the name beside it,
 * or its button, says who it is.
 */
export function TemplateAvatar({ template, size = 64, className }: TemplateAvatarProps) {
  const { colors, accentColor, emoji } = template;
  // Ids in an SVG are shared by the whole page. Without a prefix of its own, an avatar could take
  // its gradients and clip path from another one.
  const id = useId();
  // Leaves a margin of one shown pixel around the disc: at size 64 that is 100 / 64 = 1.5625
  // units, so the radius is 48.4375. The fills and the clip path share this circle, which also
  // cuts off the body where it runs below the square, down to y = 118.
  const disc = { cx: 50, cy: 50, r: 50 - SIDE / size };

  return (
    <svg aria-hidden="true" width={size} height={size} viewBox={`0 0 ${SIDE} ${SIDE}`} className={className}>
      <defs>
        <linearGradient id={`${id}disc`} x1="0" y1="0" x2="1" y2="1">
          <stop offset="0" stopColor={colors[0]} />
          <stop offset="1" stopColor={colors[1]} />
        </linearGradient>
        <radialGradient id={`${id}glow`} cx="0.5" cy="0.4" r="0.5">
          <stop offset="0" stopColor={accentColor} stopOpacity="0.3" />
          <stop offset="1" stopColor={accentColor} stopOpacity="0" />
        </radialGradient>
        <linearGradient id={`${id}shell`} x1="0" y1="0" x2="0" y2="1">
          <stop offset="0" stopColor="#ffffff" />
          <stop offset="1" stopColor="#d9deea" />
        </linearGradient>
        <clipPath id={`${id}edge`}>
          <circle {...disc} />
        </clipPath>
      </defs>
      <circle {...disc} fill={`url(#${id}disc)`} />
      <circle {...disc} fill={`url(#${id}glow)`} />

      <g clipPath={`url(#${id}edge)`} fill={`url(#${id}shell)`} stroke={VISOR} strokeOpacity="0.16">
        <rect x="24" y="62" width="52" height="56" rx="22" />
        <rect x="48.5" y="14" width="3" height="12" />
        <circle cx="50" cy="13" r="4" fill={accentColor} stroke="white" strokeOpacity="1" strokeWidth="1.5" />
        <rect x="12" y="36" width="76" height="17" rx="6" />
        <rect x="17" y="23" width="66" height="42" rx="20" />
        <rect x="23" y="31" width="54" height="27" rx="13.5" fill={VISOR} />
      </g>
      {EYES_X.map((x) => (
        <g key={x}>
          <circle cx={x} cy="45" r="8" fill={accentColor} opacity="0.22" />
          <circle cx={x} cy="45" r="6" fill={accentColor} opacity="0.9" />
          <circle cx={x + 2} cy="43" r="1.8" fill="white" />
        </g>
      ))}

      <circle cx="50" cy="71" r="17" fill={`url(#${id}disc)`} stroke="white" strokeWidth="2" />
      <circle cx="50" cy="71" r="16" fill={VISOR} opacity="0.45" />
      <text
        fontFamily="Apple Color Emoji, Segoe UI Emoji, Noto Color Emoji, sans-serif"
        x="50"
        y="70"
        fontSize="25"
        textAnchor="middle"
        dominantBaseline="central"
        className="select-none"
      >
        {emoji}
      </text>
      <g fill={`url(#${id}shell)`} stroke={VISOR} strokeOpacity="0.22">
        <circle cx="32" cy="78" r="5.5" />
        <circle cx="68" cy="78" r="5.5" />
      </g>
    </svg>
  );
}
