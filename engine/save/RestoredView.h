#pragma once

void restoreView();  // inventory, speech, menus and screens, as a loaded state tells
