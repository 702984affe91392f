// Enters packages and groups in the shape registry.
#pragma once

namespace orv {

void RegisterPackages();

}  // namespace orv
