/** Says which of the devices is in the person’s hands: it is the others that they look for. */
export const nameDevice = (name: string, isOwnDevice: boolean) => (isOwnDevice ? `${name} — cet appareil` : name);
