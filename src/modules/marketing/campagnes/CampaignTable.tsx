import { Send } from "lucide-react";
import type { ReactNode } from "react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { NameCell } from "../frame/NameCell";
import { canSendCampaign, type MarketingCampaign } from "../records/campaign";

type Column = FtTableColumn<MarketingCampaign>;
type Format = (value: number) => string;

type CampaignTableProps = {
  rows: readonly MarketingCampaign[];
  isSearch?: boolean;
  /** Those between the name and the button. */
  columns: readonly Column[];
  /** The button of a campaign that can be sent. */
  renderSend: (campaign: MarketingCampaign) => ReactNode;
};

export const CampaignTable = ({ rows, isSearch, columns, renderSend }: CampaignTableProps) =>
  rows.length === 0 ? (
    <EmptyState
      isSearch={isSearch}
      icon={Send}
      titre="Aucune campagne"
      text="Planifiez ou envoyez une première campagne."
    />
  ) : (
    <FtTable
      rows={rows}
      getRowKey={({ campaignId }) => campaignId}
      columns={[
        {
          key: "name",
          header: "Campagne",
          render: ({ name, subject }) => (
            <NameCell
              name={name}
              detail={
                <span className="sm:line-clamp-1" title={subject}>
                  {subject}
                </span>
              }
            />
          ),
        },
        ...columns,
        { key: "actions", header: "", render: (campaign) => canSendCampaign(campaign) && renderSend(campaign) },
      ]}
    />
  );

/** A long name without spaces must not push the button out of sight. */
export const audienceColumn = (nameOf: (campaign: MarketingCampaign) => string): Column => ({
  key: "audience",
  header: "Audience",
  isWide: true,
  label: "",
  render: (campaign) => <span className="wrap-anywhere sm:inline-block sm:min-w-27">{nameOf(campaign)}</span>,
});

export const resultColumns = (count: Format, rate: Format): Column[] => [
  {
    key: "sent",
    header: "Envois",
    isNumber: true,
    isKeyFigure: true,
    render: ({ sentCount, totalRecipients }) => `${count(sentCount)} / ${count(totalRecipients)}`,
  },
  { key: "opened", header: "Ouverture", isNumber: true, render: ({ openRate }) => rate(openRate) },
  { key: "clicked", header: "Clic", isNumber: true, render: ({ clickRate }) => rate(clickRate) },
];
