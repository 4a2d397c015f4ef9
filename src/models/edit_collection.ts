/** The statuses of a game while they are being edited. */
export type EditCollection = Readonly<{
  own: boolean;
  prevowned: boolean;
  fortrade: boolean;
  want: boolean;
  wanttoplay: boolean;
  wanttobuy: boolean;
  wishlist: boolean;
  preordered: boolean;
  wishlistpriority: number;
}>;
