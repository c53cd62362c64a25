import { mkdir, open, readFile, rename } from 'node:fs/promises';
import { dirname } from 'node:path';
import { StartupError } from '../startup-error.ts';
import type { Json, RecordTree } from './record-tree.ts';

const saveDelayMs = 200;

/** Undefined if the file doesn't exist yet. */
export async function readDataFile(path: string): Promise<Json | undefined> {
  try {
    return JSON.parse(await readFile(path, 'utf8')) as Json;
  } catch (error) {
    const { code, message } = error as NodeJS.ErrnoException;
    if (code === 'ENOENT') return undefined;
    throw new StartupError(
      `Can't read the club's data in ${path}: ${message}\n` +
        'Fix the file, or delete it and start over: npm start -- --fresh',
    );
  }
}

/** Saves the records after each write. Several writes in quick succession are saved together. */
export class DataFile {
  private readonly path: string;
  private readonly database: RecordTree;
  private timer: NodeJS.Timeout | undefined;
  private saving = Promise.resolve();

  constructor(path: string, database: RecordTree) {
    this.path = path;
    this.database = database;
    database.onWrite(() => {
      this.timer ??= setTimeout(() => this.save(), saveDelayMs);
    });
  }

  /** Resolves once everything written so far is on disk. */
  async flush(): Promise<void> {
    if (this.timer) this.save();
    await this.saving;
  }

  private save(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const content = JSON.stringify(this.database.read(''));
    this.saving = this.saving
      .then(() => replaceFile(this.path, content))
      .catch((error: unknown) => console.error(`Can't save the club's data: ${String(error)}`));
  }
}

/** Renames a finished file over the old one, so that a crash can't damage the data. */
async function replaceFile(path: string, content: string): Promise<void> {
  const newPath = `${path}.new`;
  await mkdir(dirname(path), { recursive: true });
  const file = await open(newPath, 'w');
  try {
    await file.writeFile(content);
    await file.sync();
  } finally {
    await file.close();
  }
  await rename(newPath, path);
}
