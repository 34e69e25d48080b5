#pragma once

class Task;

// Queues the friend that the task names as the next main one, or starts it at once beside the others. A DELAY
// does nothing else; an event ends like this.
void PerformDelay(Task& task);
