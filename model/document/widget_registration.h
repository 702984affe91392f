// Enters the data widgets and the formulas' operations in their registries.
#pragma once

namespace orv {

void RegisterWidgets();
// Clears the registries of operations and variables. This includes entries that plug-ins have not
// removed.
void UnregisterWidgets();

}  // namespace orv
