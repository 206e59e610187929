import { useRef } from "react";
import { ApiHttpError } from "@/core/records/apiErrors";

/** For a creation by a button: one id until the platform has accepted or refused it, so that a repeat makes no second. */
export const useCreationId = () => {
  const id = useRef<string>(null);
  return async <Result>(create: (creationId: string) => Promise<Result>) => {
    id.current ??= crypto.randomUUID();
    try {
      const result = await create(id.current);
      id.current = null;
      return result;
    } catch (error) {
      if (error instanceof ApiHttpError) id.current = null;
      throw error;
    }
  };
};
