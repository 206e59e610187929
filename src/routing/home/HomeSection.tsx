/*
 * Gives the sections of the home page their common width, spacing and heading.
 */
import type { PropsWithChildren, ReactNode } from "react";

/**
 * `text` is a node rather than a string, so that `HomeOrigin` can pass markup.
 */
type HomeSectionProps = PropsWithChildren<{ label: string; title: string; text?: ReactNode; className?: string }>;

/**
 * `className` comes after the base classes and may add a layout for wider screens, as `HomeOrigin`
 * does.
 */
export const HomeSection = ({ label, title, text, className = "", children }: HomeSectionProps) => (
  <section className={`mx-auto flex w-full max-w-300 flex-col gap-8 px-4 sm:px-6 ${className}`}>
    <header className="max-w-2xl">
      <p className="text-sm font-semibold text-accent">{label}</p>
      <h2 className="mt-1 text-2xl font-semibold text-balance">{title}</h2>
      {text && <p className="mt-2 text-pretty text-muted">{text}</p>}
    </header>
    {children}
  </section>
);
