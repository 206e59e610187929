const units = ["o", "Ko", "Mo", "Go"];

export const formatFileSize = (bytes: number) => {
  if (bytes <= 0) return "0 o";
  const power = Math.min(Math.floor(Math.log2(bytes) / 10), units.length - 1);
  return `${(bytes / 1024 ** power).toFixed(power ? 1 : 0)} ${units[power]}`;
};
