/*
 * Answers the sign-up, lookup and token requests, and makes and reads the tokens. The refresh
 * token is the user's id itself, so a new token can be made from it without any stored state.
 * `signedInUser` gets the id back out of a token and checks its expiry time.
 */
import { randomUUID } from 'node:crypto';

const tokenLifeSeconds = 3600;

/**
 * Handles the requests that the SDK makes for an anonymous sign-in. The platform doesn't store
 * users: their ids are in the tokens, so that a sign-in survives a restart.
 */
export async function handleSignIn(request: Request): Promise<Response | undefined> {
  const { pathname } = new URL(request.url);
  switch (pathname) {
    case '/identitytoolkit.googleapis.com/v1/accounts:signUp': {
      const user = randomUUID();
      return Response.json({
        localId: user,
        idToken: idToken(user),
        refreshToken: user,
        expiresIn: String(tokenLifeSeconds),
      });
    }
    case '/identitytoolkit.googleapis.com/v1/accounts:lookup': {
      const { idToken } = (await request.json()) as { idToken: string };
      return Response.json({ users: [{ localId: claimsOf(idToken).sub }] });
    }
    case '/securetoken.googleapis.com/v1/token': {
      const user = new URLSearchParams(await request.text()).get('refresh_token') ?? '';
      return Response.json({
        access_token: idToken(user),
        id_token: idToken(user),
        refresh_token: user,
        expires_in: String(tokenLifeSeconds),
        token_type: 'Bearer',
        user_id: user,
      });
    }
    default:
      // Tells the caller that this isn't a sign-in request.
      return undefined;
  }
}

function idToken(user: string): string {
  // Token times are in seconds, but `Date.now()` is in milliseconds. `signedInUser` multiplies by
  // 1000 to compare them: a token made at second 1000 expires at second 4600.
  const now = Math.floor(Date.now() / 1000);
  const claims = {
    iss: 'https://securetoken.google.com/local',
    aud: 'local',
    sub: user,
    user_id: user,
    iat: now,
    auth_time: now,
    exp: now + tokenLifeSeconds,
    provider_id: 'anonymous',
    firebase: { identities: {}, sign_in_provider: 'anonymous' },
  };
  return `${encode({ alg: 'none', typ: 'JWT' })}.${encode(claims)}.`;
}

/** Undefined if the token is invalid or has expired. */
export function signedInUser(token: string): string | undefined {
  try {
    const { sub, exp } = claimsOf(token);
    return exp * 1000 > Date.now() ? sub : undefined;
  } catch {
    return undefined;
  }
}

function claimsOf(token: string): { readonly sub: string; readonly exp: number } {
  // A token without a dot leaves an empty string, on which `JSON.parse` throws. `signedInUser`
  // turns that into undefined.
  const [, claims = ''] = token.split('.');
  return JSON.parse(Buffer.from(claims, 'base64url').toString());
}

/**
 * The base64url alphabet has no dot, so `claimsOf` can split a token at its dots.
 */
function encode(part: object): string {
  return Buffer.from(JSON.stringify(part)).toString('base64url');
}
