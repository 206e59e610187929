type EmailFrameProps = { title: string; html: string; height: number; className?: string };

/** An e-mail’s HTML under every restriction of the sandbox, on white as in a mail client. */
export const EmailFrame = ({ title, html, height, className = "" }: EmailFrameProps) => (
  <figure className={`min-w-0 ${className}`}>
    <figcaption className="mb-1 text-muted text-sm">{title}</figcaption>
    <iframe
      // Changed in place, it would add an entry to the browser’s history at every key.
      key={html}
      title={title}
      srcDoc={html}
      sandbox=""
      referrerPolicy="no-referrer"
      height={height}
      className="scheme-light w-full rounded-card border border-line bg-[Canvas]"
    />
  </figure>
);
