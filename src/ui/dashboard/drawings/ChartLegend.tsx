/** The names of the series, each after its colour. Screen readers have them in the chart’s table. */
export const ChartLegend = ({ entries }: { entries: { name: string; color: string | undefined }[] }) => (
  <ul aria-hidden className="flex flex-wrap justify-center gap-x-3">
    {entries.map(({ name, color }, index) => (
      <li key={index} className="flex items-center gap-1.5">
        <svg aria-hidden viewBox="0 0 10 10" className="size-2.5 shrink-0">
          <circle cx={5} cy={5} r={5} fill={color} />
        </svg>
        {name}
      </li>
    ))}
  </ul>
);
