import type { PropsWithChildren } from "react";

type HomeSectionProps = PropsWithChildren<{ label: string; title: string; text?: string }>;

export const HomeSection = ({ label, title, text, children }: HomeSectionProps) => (
  <section className="mx-auto flex w-full max-w-300 flex-col gap-8 px-4 sm:px-6">
    <header className="max-w-2xl">
      <p className="font-semibold text-accent text-sm">{label}</p>
      <h2 className="mt-1 text-balance font-semibold text-2xl">{title}</h2>
      {text && <p className="mt-2 text-pretty text-muted">{text}</p>}
    </header>
    {children}
  </section>
);
