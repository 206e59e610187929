/**
 * Heads a landing section with a small label, an `h2` title and a description, all three of them
 * required.
 */
type SectionHeadingProps = { label: string; title: string; description: string };

export const SectionHeading = ({ label, title, description }: SectionHeadingProps) => (
  <header className="max-w-2xl">
    <p className="text-sm font-semibold text-accent">{label}</p>
    <h2 className="mt-1 text-xl font-semibold text-balance">{title}</h2>
    <p className="mt-2 text-pretty text-muted">{description}</p>
  </header>
);
