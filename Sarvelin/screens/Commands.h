// The module's commands: their texts and pictures, and the menus that offer them. What they do, and when they may run,
// the screens say.
#pragma once

#include "host/screen/Z_MainPanel.h"

// Before the first screen.
void RegisterModuleCommands();

const std::vector<Z_MainPanel::Menu> &GetModuleMenus();
