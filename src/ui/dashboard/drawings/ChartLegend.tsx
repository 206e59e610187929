import { Legend } from "recharts";

/** The names of the series, each after its colour. */
export const ChartLegend = () => (
  <Legend
    itemSorter={null}
    content={({ payload = [] }) => (
      <ul className="flex flex-wrap justify-center gap-x-3">
        {payload.map(({ value, color }) => (
          <li key={value} className="flex items-center gap-1.5">
            <span
              aria-hidden
              className="size-2.5 shrink-0 rounded-full forced-color-adjust-none"
              style={{ background: color }}
            />
            {value}
          </li>
        ))}
      </ul>
    )}
  />
);
