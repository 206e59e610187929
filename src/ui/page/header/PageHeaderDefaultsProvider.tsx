import { createContext, type PropsWithChildren, type ReactNode, useContext, useMemo } from "react";

type PageHeaderDefaults = {
  action?: ReactNode;
  navigation?: ReactNode;
  actionApresMenu?: boolean;
};

const noDefaults: PageHeaderDefaults = {};

const PageHeaderDefaultsContext = createContext(noDefaults);

export const usePageHeaderDefaults = () => useContext(PageHeaderDefaultsContext);

/** What a layout adds to the header of its page: to the outermost one, where the page shows several. */
export const PageHeaderDefaultsProvider = ({
  action,
  navigation,
  actionApresMenu,
  children,
}: PropsWithChildren<PageHeaderDefaults>) => {
  const defaults = useMemo(() => ({ action, navigation, actionApresMenu }), [action, navigation, actionApresMenu]);
  return <PageHeaderDefaultsContext value={defaults}>{children}</PageHeaderDefaultsContext>;
};

/** Keeps the defaults from the headers inside a page. */
export const WithoutPageHeaderDefaults = ({ children }: PropsWithChildren) => (
  <PageHeaderDefaultsContext value={noDefaults}>{children}</PageHeaderDefaultsContext>
);
