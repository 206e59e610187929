/*
 * Frames a drawing at a fixed height and repeats its figures in a visually hidden table, a row for
 * each category and a column for each series. When there is nothing but zeros, neither the drawing
 * nor the table is rendered.
 */
import type { ReactNode } from "react";
import { EmptyState } from "../feedback/EmptyState";
import type { ChartFormatter, ChartSeries } from "./chartTypes";

type ChartFigureProps = {
  height: number;
  categories: string[];
  /**
   * `data` is matched to `categories` by index, a missing figure being read out as 0; `name` is
   * the key of a column, so it must be unique.
   */
  series: Pick<ChartSeries, "name" | "data">[];
  formatter: ChartFormatter;
  /** The drawing. */
  children: ReactNode;
};

/** A chart, with its figures as a table for screen readers; the empty state when all are 0. */
export const ChartFigure = ({ height, categories, series, formatter, children }: ChartFigureProps) => {
  // `every` is true for an empty list, so no series, or series without data, also end here.
  if (series.every(({ data }) => data.every((value) => value === 0)))
    return <EmptyState titre="Aucune donnée disponible" />;
  return (
    <div className="relative" style={{ height }}>
      {children}
      <div className="sr-only">
        <table>
          <thead>
            <tr>
              <td />
              {series.map(({ name }) => (
                <th key={name} scope="col">
                  {name}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {categories.map((category, index) => (
              <tr key={index}>
                <th scope="row">{category}</th>
                {series.map(({ name, data }) => (
                  <td key={name}>{formatter(data[index] ?? 0)}</td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </div>
    </div>
  );
};
