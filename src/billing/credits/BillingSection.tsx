/*
 * Building blocks shared by the tabs about billing and credits: a titled section with an optional
 * link, a card of figures, and a section that holds a table. The table section stands inside the
 * plain one, so their headings look the same.
 */
import type { ComponentProps, PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { DetailList } from "@/ui/cards/DetailList";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";

type Heading = { titre: string; infos: string };
type BillingSectionProps = PropsWithChildren<Heading & { link?: { href: string; label: string } }>;

/**
 * What is left after `link` and `children` is the heading, handed on as it is; without a link
 * there is no action.
 */
export const BillingSection = ({ link, children, ...heading }: BillingSectionProps) => (
  <section className="flex flex-col gap-3">
    <SectionHeader
      {...heading}
      action={
        link && (
          <WorkspaceLink href={link.href} className="btn-principal">
            {link.label}
          </WorkspaceLink>
        )
      }
    >
      {children}
    </SectionHeader>
  </section>
);

export const Figures = ({ details }: ComponentProps<typeof DetailList>) => (
  <div className="card tabular-nums">
    <DetailList details={details} />
  </div>
);

type TableSectionProps<Row> = Heading &
  ComponentProps<typeof FtTable<Row>> & { empty: { titre: string; text: string } };

/**
 * No rows means the empty state instead of a table with bare headers. The comma in `<Row,>` keeps
 * TSX from reading the type parameter as a tag.
 */
export const TableSection = <Row,>({ titre, infos, empty, ...table }: TableSectionProps<Row>) => (
  <BillingSection titre={titre} infos={infos}>
    {table.rows.length > 0 ? <FtTable {...table} /> : <EmptyState {...empty} />}
  </BillingSection>
);
