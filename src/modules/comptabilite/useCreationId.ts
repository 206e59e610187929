import { useRef } from "react";
import { isLostAnswer } from "@/core/records/apiErrors";

/** For a creation by a button: one id until its outcome is known, so that a repeat after a lost answer is no second one. */
export const useCreationId = () => {
  const id = useRef<string>(null);
  return async <Result>(create: (creationId: string) => Promise<Result>) => {
    id.current ??= crypto.randomUUID();
    try {
      const result = await create(id.current);
      id.current = null;
      return result;
    } catch (error) {
      if (!isLostAnswer(error)) id.current = null;
      throw error;
    }
  };
};
