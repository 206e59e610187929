import { formatSessionDate } from "./formatSessionDate";

export const SessionTime = ({ at }: { at: string }) => <time dateTime={at}>{formatSessionDate(at)}</time>;
