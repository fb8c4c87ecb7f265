const CELLS = Array.from({ length: 64 }, (_, index) => index);

/** Looks like a QR code, and encodes nothing. */
export function WatermarkQrPlaceholder() {
  return (
    <div aria-hidden className="grid size-16 shrink-0 grid-cols-8 gap-px rounded-md bg-white p-1">
      {CELLS.map((cell) => (
        <span key={cell} className={(7 * cell + (cell % 5)) % 3 === 0 ? undefined : "bg-black"} />
      ))}
    </div>
  );
}
