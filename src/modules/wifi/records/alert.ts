export type WifiAlert = {
  alertId: number;
  title: string;
  alertType: string;
  severity: string;
  message: string;
  /** Any other than `resolved` counts as open. */
  status: string;
  detectedAt: string;
};
