/** The Facebook Page through which readers reach the library in Messenger. */
export type MessengerPageLink = {
  status: "connected";
  pageId: string;
  pageName: string;
  messengerEnabled: boolean;
  /** Whether the platform receives the Page's messages. */
  webhookSubscribed: boolean;
  /** Null for an access without an end. */
  tokenExpiresAt: string | null;
  connectedAt: string;
  /** Written on the social network: its addresses are unchecked. */
  profile: { coverUrl?: string; pictureUrl?: string; category?: string; about?: string; link?: string } | null;
};

export type MessengerPageStatus = MessengerPageLink | { status: "none" };

export type MessengerPageOption = { pageId: string; pageName: string };
