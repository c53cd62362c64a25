/*
 * Answers requests for the built app's files with the right type, caching rules and compression.
 * `handle` turns the address into a path, checks it and derives a version from the file's size and
 * time. That version serves as the ETag for browsers and also tells `read` whether its content in
 * memory is still current; if not, `load` fetches, transforms and compresses the file again.
 */
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

/**
 * A file with an extension that isn't listed is sent as application/octet-stream.
 */
const types: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/**
 * Tested against the content type. SVG is the exception among images because it is text and
 * shrinks well.
 */
const isCompressedAlready = /^image\/(?!svg)|woff2/;

/**
 * The build puts a hash of the content into these names, so browsers can keep the files for ever.
 */
const hasContentHash = /^\/(media\/)?[^/]+-[\w-]{8}\.\w+$/;

const compressions = {
  // Higher qualities save another 10%, but keep the first visitor waiting.
  br: (content: Buffer) =>
    promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: (content: Buffer) => promisify(gzip)(content),
};

/**
 * Serves the built app from its folder. Compresses each file once, unless the build already has.
 */
export class AppFiles {
  private readonly folder: string;
  private readonly transformPage: (html: string) => string;
  /**
   * Has one entry for each path and compression. A new version replaces the old entry, so outdated
   * content doesn't pile up.
   */
  private readonly cache = new Map<string, { version: string; content: Promise<Buffer> }>();

  constructor(folder: string, transformPage = (html: string) => html) {
    // An absolute path without a trailing separator, which the comparison in `handle` relies on.
    this.folder = resolve(folder);
    this.transformPage = transformPage;
  }

  /** Undefined if there is no such file. */
  async handle(request: Request): Promise<Response | undefined> {
    const { pathname } = new URL(request.url);
    // `join` resolves any ".." that decoding brings out, so the check below sees the real target.
    const path = join(this.folder, pathname === '/' ? 'index.html' : decodeURIComponent(pathname));
    const file = await stat(path).catch(() => undefined);
    // The separator keeps out neighbours whose names start alike: with the folder /app/browser,
    // /app/browser-old/a.js fails. Folders count as not found too.
    if (!path.startsWith(this.folder + sep) || !file?.isFile()) return undefined;

    // Weak (W/) because the same tag goes out with the plain, gzip and Brotli bytes of a file.
    const version = `W/"${file.size}-${file.mtimeMs}"`;
    const headers = new Headers({
      'Content-Type': types[extname(path)] ?? 'application/octet-stream',
      'Cache-Control': hasContentHash.test(pathname) ? 'max-age=31536000, immutable' : 'no-cache',
      ETag: version,
      Vary: 'Accept-Encoding',
    });
    if (request.headers.get('If-None-Match') === version) {
      return new Response(null, { status: 304, headers });
    }
    // Reads the content type from `headers`, so those must be complete by now.
    const compression = compressionFor(request, headers);
    if (compression) headers.set('Content-Encoding', compression);
    return new Response(new Uint8Array(await this.read(path, version, compression)), { headers });
  }

  private read(path: string, version: string, compression?: Compression): Promise<Buffer> {
    const name = `${path} ${compression}`;
    const cached = this.cache.get(name);
    if (cached?.version === version) return cached.content;
    const content = this.load(path, compression);
    // Stores the promise before it settles, so requests that arrive meanwhile wait for the same
    // work and don't compress the file again.
    this.cache.set(name, { version, content });
    return content;
  }

  private async load(path: string, compression?: Compression): Promise<Buffer> {
    const precompressed =
      compression === 'br' && (await readFile(`${path}.br`).catch(() => undefined));
    if (precompressed) return precompressed;
    const file = await readFile(path);
    // The result stays in memory until the file changes, so `transformPage` doesn't run for each
    // request.
    const content =
      extname(path) === '.html' ? Buffer.from(this.transformPage(String(file))) : file;
    return compression ? compressions[compression](content) : content;
  }
}

type Compression = keyof typeof compressions;

function compressionFor(request: Request, headers: Headers): Compression | undefined {
  if (isCompressedAlready.test(headers.get('Content-Type')!)) return undefined;
  const accepted = request.headers.get('Accept-Encoding') ?? '';
  // The first match wins: "gzip, deflate, br" gives br. Without the header, the file goes out
  // uncompressed.
  return (['br', 'gzip'] as const).find((compression) => accepted.includes(compression));
}
