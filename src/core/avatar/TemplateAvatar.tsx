import { useId } from "react";
import type { AvatarTemplate } from "./templates";

interface TemplateAvatarProps {
  template: AvatarTemplate;
  /** In pixels, unless `className` sizes the picture. */
  size?: number;
  className?: string;
}

/** A built-in avatar. It is decorative: the name beside it, or its button, says who it is. */
export function TemplateAvatar({ template, size = 64, className }: TemplateAvatarProps) {
  const { colors, accentColor, emoji } = template;
  const discId = useId();
  const glowId = useId();
  const centre = size / 2;

  return (
    <svg aria-hidden="true" width={size} height={size} viewBox={`0 0 ${size} ${size}`} className={className}>
      <defs>
        <linearGradient id={discId} x1="0" y1="0" x2="1" y2="1">
          <stop offset="0" stopColor={colors[0]} />
          <stop offset="1" stopColor={colors[1]} />
        </linearGradient>
        <radialGradient id={glowId} cx="0.5" cy="0.4" r="0.5">
          <stop offset="0" stopColor={accentColor} stopOpacity="0.3" />
          <stop offset="1" stopColor={accentColor} stopOpacity="0" />
        </radialGradient>
      </defs>
      <circle cx={centre} cy={centre} r={centre - 1} fill={`url(#${discId})`} />
      <circle cx={centre} cy={centre} r={centre - 1} fill={`url(#${glowId})`} />
      {/* The outline keeps the eyes visible where the accent is also the disc's colour. */}
      <g fill={accentColor} opacity="0.9" stroke="black" strokeOpacity="0.35" strokeWidth={size * 0.015}>
        <circle cx={size * 0.35} cy={size * 0.45} r={size * 0.06} />
        <circle cx={size * 0.65} cy={size * 0.45} r={size * 0.06} />
      </g>
      <g fill="white" opacity="0.9">
        <circle cx={size * 0.37} cy={size * 0.43} r={size * 0.018} />
        <circle cx={size * 0.67} cy={size * 0.43} r={size * 0.018} />
      </g>
      <text
        fontFamily="Apple Color Emoji, Segoe UI Emoji, Noto Color Emoji, sans-serif"
        x={centre}
        y={size * 0.7}
        fontSize={size * 0.25}
        textAnchor="middle"
        dominantBaseline="central"
        className="select-none"
      >
        {emoji}
      </text>
    </svg>
  );
}
