type DeviceSigns = { mobile: boolean | null; formFactors: readonly string[]; userAgent: string };

export const deviceTypeFrom = ({ mobile, formFactors, userAgent }: DeviceSigns) => {
  if (formFactors.some((factor) => factor.toLowerCase() === "tablet")) return "tablet";
  if (mobile || /Mobile|iPhone|Android/i.test(userAgent)) return /iPad|Tablet/i.test(userAgent) ? "tablet" : "mobile";
  return /Windows|Macintosh|Linux/i.test(userAgent) ? "desktop" : "unknown";
};
