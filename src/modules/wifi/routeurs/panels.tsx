/*
 * Stateless display pieces for the router screens: a titled card, a list with dividers, server
 * codes turned into sentences, and the raw code folded away for those who need it.
 */
import type { PropsWithChildren, ReactNode } from "react";
import type { WifiDiscoveryReport } from "../records/discovery";
import { wifiErrorMessage } from "../wifiErrorMessage";

/**
 * The title is both the visible heading and the accessible name of the section.
 */
export const Panel = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <section aria-label={title} className="card flex min-w-0 flex-col gap-3">
    <h2 className="font-semibold text-lg">{title}</h2>
    {children}
  </section>
);

/**
 * `children` is a function called once for each item. Without an `empty` text, an empty list
 * leaves no trace. Rows are keyed by position because Item promises no id, so state held inside a
 * row would stay with the position, not the item.
 */
type LinesProps<Item> = { items: readonly Item[]; empty?: string; children: (item: Item) => ReactNode };

/** One line for each thing that was read on a router. */
export const Lines = <Item,>({ items, empty, children }: LinesProps<Item>) =>
  items.length === 0 ? (
    empty && <p className="text-muted">{empty}</p>
  ) : (
    <ul className="divide-y divide-line">
      {items.map((item, index) => (
        <li key={index} className="wrap-anywhere py-2 tabular-nums first:pt-0 last:pb-0">
          {children(item)}
        </li>
      ))}
    </ul>
  );

export const activeOrNot = (enabled: boolean) => (enabled ? "actif" : "désactivé");

export const describeHotspot = ({ name, interfaceName, profileName }: WifiDiscoveryReport["hotspotServers"][number]) =>
  `${name} — interface ${interfaceName} — profil ${profileName}`;

/**
 * The keys are also the type of `tone` in CodeList, so a new tone is added here alone. The class
 * names are written whole because Tailwind finds them by reading the source text.
 */
const tones = { warning: "bg-warning-soft text-warning", danger: "bg-danger-soft text-danger" };

/** Codes of the server, each as its sentence. */
export const CodeList = ({ codes, tone }: { codes: readonly string[]; tone: keyof typeof tones }) =>
  codes.length > 0 && (
    <ul className={`flex flex-col gap-1 rounded-control p-3 ${tones[tone]}`}>
      {codes.map((code) => (
        <li key={code}>{wifiErrorMessage(code)}</li>
      ))}
    </ul>
  );

export const TechnicalDetail = ({ code }: { code: string }) => (
  <details className="text-muted text-sm">
    <summary className="py-1">Détail technique</summary>
    <code className="wrap-anywhere">{code}</code>
  </details>
);
