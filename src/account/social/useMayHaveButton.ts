import { skipToken, useQuery } from "@tanstack/react-query";
import { socialConfigKey } from "./socialConfigKey";

/** Whether a provider has a button, or may still get one: the page keeps the room for it from the start. */
export const useMayHaveButton = (provider: "Google" | "Facebook") => {
  const { isPending, data } = useQuery({ queryKey: socialConfigKey(provider), queryFn: skipToken });
  return isPending || Boolean(data);
};
