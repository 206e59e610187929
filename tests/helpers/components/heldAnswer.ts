/** An answer of the platform that arrives when a test says so. */
export const heldAnswer = (response: Response) => {
  let release = () => {};
  const answer = new Promise<Response>((resolve) => {
    release = () => resolve(response);
  });
  // Each request reads a body of its own.
  return { answer: async () => (await answer).clone(), release };
};
