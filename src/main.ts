import './app/common-code.ts';
import { startApp } from './app/start-app.ts';

void startApp();
