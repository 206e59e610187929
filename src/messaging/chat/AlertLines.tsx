/** What failed, each sentence once. */
export const AlertLines = ({ texts, className = "" }: { texts: readonly string[]; className?: string }) =>
  [...new Set(texts)].map((text) => (
    <p key={text} role="alert" className={`text-danger text-sm ${className}`}>
      {text}
    </p>
  ));
