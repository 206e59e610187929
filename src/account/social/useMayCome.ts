import { skipToken, useQuery } from "@tanstack/react-query";
import { socialConfigKey } from "./socialConfigKey";

/** Whether a provider may still bring its button: until it does, the page keeps the room for it. */
export const useMayCome = (provider: "Google" | "Facebook") => {
  const { isPending, data } = useQuery({ queryKey: socialConfigKey(provider), queryFn: skipToken });
  return isPending || Boolean(data);
};
