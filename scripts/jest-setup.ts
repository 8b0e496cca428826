/*
 * Loads the `.env` files of the working directory into `process.env`, printing nothing.
 */
import { loadProjectEnv } from '@expo/env';

loadProjectEnv(process.cwd(), { silent: true });
