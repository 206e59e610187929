type ProgressBarProps = { label: string; percent: number; hasFailed?: boolean };

export const ProgressBar = ({ label, percent, hasFailed = false }: ProgressBarProps) => (
  <div
    role="progressbar"
    aria-label={label}
    aria-valuenow={percent}
    className="h-2 shrink-0 overflow-hidden rounded-full bg-line"
  >
    <div
      className={`h-full origin-left transition-transform duration-180 bg-mark ${hasFailed ? "[--mark:var(--danger)]" : ""}`}
      style={{ transform: `scaleX(${percent / 100})` }}
    />
  </div>
);
