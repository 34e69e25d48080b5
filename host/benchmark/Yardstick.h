#pragma once

double workedMilliseconds();  // by this thread, so that other programs on the machine don't count

// A fixed piece of painting that an ordinary core does in a millisecond. Machines differ, and so does one
// machine from hour to hour: what takes as long as six of these takes six milliseconds, wherever it is
// measured.
double yardstick();  // in milliseconds, now
