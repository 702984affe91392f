// Enters the data widgets and the formulas' operations in their registries.
#pragma once

namespace orv {

void RegisterWidgets();
// Also what plug-ins have left in the registries of operations and variables.
void UnregisterWidgets();

}  // namespace orv
