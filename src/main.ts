import './app/first-bundle.ts';
import { startApp } from './app/start-app.ts';

void startApp();
