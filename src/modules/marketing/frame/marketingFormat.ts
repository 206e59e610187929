import { formatNumber } from "@/ui/format";

const oneDecimal = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 1 });

export const formatMarketingInteger = (count: number) => formatNumber(Math.round(count));

/** "12,5 %" */
export const formatMarketingPercent = (rate: number) => `${oneDecimal.format(rate)}\u00a0%`;
