/*
 * Starts the app. Nothing here waits for the returned promise.
 */
import { startApp } from './app/start-app.ts';

void startApp();
