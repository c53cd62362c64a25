import './connect.ts';
import { startApp } from './app/start-app.ts';

void startApp();
