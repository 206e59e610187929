#!/bin/sh
# A page that takes more memory than this, in kB, crashes alone. Only the shell can set such a limit.
ulimit -d 1500000
exec "$CHROMIUM_PATH" "$@"
