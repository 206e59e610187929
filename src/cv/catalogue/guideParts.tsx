/*
 * Small presentational pieces for the public pages, with no state: a section with an optional
 * eyebrow and text, a topic, a text link and a checklist. GuideSection is the size container that
 * its children's `@` classes measure against.
 */
import { Check } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

export const Eyebrow = ({ children }: PropsWithChildren) => (
  <p className="font-semibold text-accent text-sm">{children}</p>
);

type GuideSectionProps = PropsWithChildren<{ eyebrow?: string; title: ReactNode; text?: string }>;

/** A titled section of the public pages. Its content can follow its width with the `@` variants. */
export const GuideSection = ({ eyebrow, title, text, children }: GuideSectionProps) => (
  <section className="@container flex flex-col gap-6">
    <header className="flex max-w-3xl flex-col gap-1">
      {eyebrow && <Eyebrow>{eyebrow}</Eyebrow>}
      <h2 className="text-balance font-semibold @xl:text-2xl text-xl">{title}</h2>
      {text && <p className="mt-1 text-pretty text-muted">{text}</p>}
    </header>
    {children}
  </section>
);

/**
 * The children land inside a paragraph, so pass text and inline elements such as TextLink; a list
 * or another paragraph would be invalid there.
 */
export const GuideTopic = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <div className="flex flex-col gap-1">
    <h3 className="font-semibold">{title}</h3>
    <p className="text-pretty text-muted">{children}</p>
  </div>
);

export const TextLink = ({ href, children }: PropsWithChildren<{ href: string }>) => (
  <WorkspaceLink href={href} className="rounded-xs text-accent underline underline-offset-2">
    {children}
  </WorkspaceLink>
);

/**
 * Items serve as their own keys, so a repeated sentence would give two rows the same key. The icon
 * is decorative and hidden from screen readers.
 */
export const CheckList = ({ items }: { items: readonly string[] }) => (
  <ul className="flex flex-col gap-2">
    {items.map((item) => (
      <li key={item} className="flex gap-2">
        <Check size={18} strokeWidth={1.75} aria-hidden className="mt-0.5 shrink-0 text-accent" />
        {item}
      </li>
    ))}
  </ul>
);
