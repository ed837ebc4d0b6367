#!/usr/bin/env bash
# Starts the browser so that only the journey's own clicks and keys count as gestures: Playwright
# marks every look at the page as one, and that mark is taken out of what it sends on descriptor 3.
exec 5< <(exec perl -0pe '$| = 1; s/"userGesture":true/"userGesture":false/g' <&3 3<&- 4>&-)
"$BROWSER" "$@" 3<&5 5<&-
kill $!
