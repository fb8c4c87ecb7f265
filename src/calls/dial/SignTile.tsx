export function SignTile({ sign }: { sign: string }) {
  return (
    <span
      aria-hidden
      className="grid size-10 shrink-0 place-items-center rounded-full bg-fill-strong text-lg"
    >
      {sign}
    </span>
  );
}
