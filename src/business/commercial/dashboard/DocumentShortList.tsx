import type { LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { SectionHeader } from "@/ui/page/SectionHeader";

type DocumentShortListProps<Row> = {
  titre: string;
  infos: string;
  icon: LucideIcon;
  documents: readonly Row[];
  describe: (document: Row) => { title: string; client: string; detail: ReactNode; href: string; isLate?: boolean };
  empty: ReactNode;
  /** Where the others are. */
  all: { label: string; href: string };
};

const shownDocuments = 8;

/** The first eight documents of a list, on a dashboard. */
export const DocumentShortList = <Row extends { id: number }>({
  titre,
  infos,
  icon: Icon,
  documents,
  describe,
  empty,
  all,
}: DocumentShortListProps<Row>) => (
  <div className="min-w-0 flex-1 basis-96">
    <SectionHeader mode="card" titre={titre} infos={infos}>
      {documents.length === 0 ? (
        empty
      ) : (
        <ul>
          {documents.slice(0, shownDocuments).map((document) => {
            const { title, client, detail, href, isLate } = describe(document);
            return (
              <li key={document.id} className="border-line border-t py-1 last:pb-0">
                <WorkspaceLink
                  href={href}
                  className="-mx-2 flex items-center gap-3 rounded-control px-2 py-1.5 hover:bg-accent-soft"
                >
                  <Icon
                    size={20}
                    strokeWidth={1.75}
                    aria-hidden
                    className={`shrink-0 ${isLate ? "text-danger" : "text-muted"}`}
                  />
                  <div className="wrap-anywhere flex min-w-0 flex-1 flex-wrap items-baseline justify-between gap-x-3">
                    <strong className="basis-full font-semibold">{title}</strong>
                    <span className="text-muted text-sm">{client}</span>
                    <span className="ml-auto text-right text-sm tabular-nums">{detail}</span>
                  </div>
                </WorkspaceLink>
              </li>
            );
          })}
        </ul>
      )}
      {documents.length > shownDocuments && (
        <WorkspaceLink href={all.href} className="w-fit py-1 font-semibold text-accent underline">
          {all.label}
        </WorkspaceLink>
      )}
    </SectionHeader>
  </div>
);
