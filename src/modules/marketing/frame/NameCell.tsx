import type { ReactNode } from "react";

type NameCellProps = { name: string; detail: ReactNode };

/** A row’s name over its second line. A long address breaks, rather than push its table over what stands beside it. */
export const NameCell = ({ name, detail }: NameCellProps) => (
  <span className="wrap-anywhere block sm:min-w-40">
    <strong className="block font-semibold">{name}</strong>
    {detail && <span className="block font-normal text-muted text-sm">{detail}</span>}
  </span>
);
