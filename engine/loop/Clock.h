#pragma once

// Seconds on the host's clock. Without a host, frames count as time.
double secondsNow();
