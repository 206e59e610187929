import { Info } from "lucide-react";
import { useMemo } from "react";
import type { Cv } from "@/documents/records/cv";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { type CvScoreGroupResult, computeCvScore, scoreColor } from "./computeCvScore";

type CvScorePanelProps = {
  cv?: Cv | null;
  compact?: boolean;
  /** The width of a ring, in pixels. */
  size?: number;
  /** "alls" shows the rings, then the bars. */
  mode?: "alls" | "radial" | "bar";
  showDescription?: boolean;
};

type Rating = Pick<CvScoreGroupResult, "label" | "infos" | "pct" | "color">;

/** Lengths in pixels; `hollow` is a share of the ring's width, and `track` of its band. */
const densities = {
  compact: { cell: 80, ring: 48, value: 10, track: 0.85, hollow: 0.58, bar: 6, gap: 4, text: 11, icon: 12, barGap: 6 },
  normal: { cell: 92, ring: 96, value: 16, track: 0.97, hollow: 0.55, bar: 10, gap: 8, text: 14, icon: 16, barGap: 12 },
};

type Density = typeof densities.normal;

export const CvScorePanel = ({
  cv,
  compact = false,
  size,
  mode = "alls",
  showDescription = true,
}: CvScorePanelProps) => {
  const { overall, groups } = useMemo(() => computeCvScore(cv), [cv]);
  const density = densities[compact ? "compact" : "normal"];
  const total: Rating = {
    label: "Score CV",
    infos: "Score global pondéré avec analyse structurelle et sémantique du CV.",
    pct: overall,
    color: scoreColor(overall),
  };
  const ratings = [total, ...groups];

  return (
    <div className="flex flex-col gap-3 leading-tight" style={{ fontSize: density.text }}>
      {mode !== "bar" && (
        <div
          className={`grid ${mode === "alls" ? "mt-3" : ""}`}
          style={{ gap: density.gap, gridTemplateColumns: `repeat(auto-fit, minmax(${density.cell}px, 1fr))` }}
        >
          {ratings.map((rating) => (
            <ScoreRing key={rating.label} {...rating} density={density} size={Number(size) || density.ring} />
          ))}
        </div>
      )}
      {mode !== "radial" &&
        ratings.map((rating) => (
          <ScoreBar key={rating.label} {...rating} density={density} isTotal={rating === total} />
        ))}
      {showDescription && (
        <p className="text-muted text-sm">
          Score recommandé : 75% minimum pour un CV exploitable, 85%+ pour un CV solide.
        </p>
      )}
    </div>
  );
};

const meterProps = (label: string, pct: number) => ({ role: "meter", "aria-label": label, "aria-valuenow": pct });

const ScoreRing = ({ label, infos, pct, color, density, size }: Rating & { density: Density; size: number }) => {
  const inner = density.hollow * 50;
  const band = 42 - inner;
  const circle = { cx: 50, cy: 50, r: inner + band / 2, fill: "none" };
  return (
    <div className="flex min-w-0 flex-col items-center">
      <div
        {...meterProps(label, pct)}
        className="grid max-w-full place-items-center *:[grid-area:1/1]"
        style={{ width: size }}
      >
        <svg viewBox="0 0 100 100" className="w-full -rotate-90" aria-hidden="true">
          <circle {...circle} strokeWidth={band * density.track} className="stroke-line" />
          {pct > 0 && (
            <circle
              {...circle}
              stroke={color}
              strokeWidth={band}
              strokeLinecap="round"
              pathLength={100}
              strokeDasharray={`${pct} 100`}
            />
          )}
        </svg>
        <span className="font-semibold tabular-nums" style={{ fontSize: (density.value * size) / density.ring }}>
          {pct}%
        </span>
      </div>
      <div className="text-center *:align-middle">
        <span>{label}</span>{" "}
        <InfosIcon labelIcon={infos} placement="bottom" tooltipMultiLine>
          <Info
            size={density.icon}
            strokeWidth={1.75}
            className="-m-2 box-content shrink-0 p-2 text-muted"
            aria-hidden
          />
        </InfosIcon>
      </div>
    </div>
  );
};

const ScoreBar = ({ label, pct, color, density, isTotal }: Rating & { density: Density; isTotal: boolean }) => (
  <div {...meterProps(label, pct)} className="flex flex-col gap-1">
    <div className={`flex justify-between ${isTotal ? "font-semibold" : ""}`} style={{ gap: density.barGap }}>
      <span>{label}</span>
      <span className="tabular-nums">{pct}%</span>
    </div>
    <div className="overflow-hidden rounded-full bg-line" style={{ height: density.bar }}>
      <div
        className="h-full min-w-0.5 rounded-full transition-[width] duration-180"
        style={{ width: `${pct}%`, background: color }}
      />
    </div>
  </div>
);
