const modelPrefixes: readonly (readonly [manufacturer: string, models: RegExp])[] = [
  ["Samsung", /^(SM|GT)-/i],
  ["OPPO", /^(CPH|PCH)/i],
  ["realme", /^RMX/i],
  ["Xiaomi", /^(MI |REDMI)/i],
];

/** Who makes a device, as far as the model says so: those that begin with their maker’s name, and a few series. */
export const manufacturerFromModel = (model: string | null) => {
  if (model === null) return null;
  if (/^(HUAWEI|HONOR)/i.test(model)) return model.split(" ")[0] ?? null;
  return modelPrefixes.find(([, models]) => models.test(model))?.[0] ?? null;
};
