/** The credentials of a signed-in BGG user. */
export type BGGUserData = Readonly<{ username: string; password: string }>;
