#pragma once

// The name of the thing under the pointer.
namespace Engine {

void RefreshCaption(bool skip = false, bool force = false);

}  // namespace Engine

// It goes when the thing is no longer under the pointer, or can't be tapped for now. Once a frame
void dropOldCaption();
