#pragma once

#include <string_view>

// Who stands before whom.
namespace Engine {

void SortDepths();
void SortDepthsByItems();
void SortDepthsBySortRules();
void LogVisibility(std::string_view title);

}  // namespace Engine
