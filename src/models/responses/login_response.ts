/** The outcome of a check of BGG credentials. */
export type LoginResponse = Readonly<{
  statusMessage: string | null;
  /** BGG can accept the request and still not sign the user in. */
  logged: boolean;
  statusCode: number;
}>;
