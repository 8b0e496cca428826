#!/usr/bin/env bash
# Bundles the browser app for a local back end on another port: scripts/bundle-for.sh 4250 /tmp/dist
# Then: LOCAL_BACKEND_PORT=4250 APP_DIST=/tmp/dist npx tsx local-backend/server.ts
set -euo pipefail
port=$1 out=$2
while IFS='=' read -r name value; do
  export "$name=${value//localhost:4200/localhost:$port}"
done < <(grep '^EXPO_PUBLIC_' .env)
# The bundler's cache keeps the addresses of its last run: each port has its own.
export TMPDIR=/tmp/bundle-cache-$port
mkdir -p "$TMPDIR"
EXPO_OFFLINE=1 EXPO_NO_TELEMETRY=1 npx expo export --platform web --output-dir "$out"
