#pragma once

// The name of the thing under the pointer.
namespace Engine {

void RefreshCaption(bool skip = false, bool force = false);

}  // namespace Engine
