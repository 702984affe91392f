// Enters the data widgets and the formulas' operations in their registries.
#pragma once

namespace orv {

void RegisterWidgets();
// Empties the registries of operations and variables, also of what plug-ins have left there.
void UnregisterWidgets();

}  // namespace orv
